// The threads and memory of drivers for pictures and sound are not ours: without this, the search for leaks at the end
// of a sanitized program breaks off in them, or reports them.
#ifdef __SANITIZE_ADDRESS__

extern "C" const char* __lsan_default_options()
{
    return "use_tls=0:print_suppressions=0";
}

extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libEGL\nleak:libGL\nleak:libgallium\nleak:swrast\nleak:libLLVM\nleak:libSDL2\nleak:libdrm\n"
           "leak:libpulse\nleak:libsrt\nleak:libglib\nleak:_dlerror_run\nleak:ld-linux\n";
}

#endif
