// Writes the object templates of assets/Models.txt: node tools/models.js MODELS ASSETS FOLDER
// FOLDER/Models.written lists them. What ASSETS has a template of its own for is left out.
const fs = require('fs');
const path = require('path');

const [tableFile, assets, folder] = process.argv.slice(2);

function readTable(text) {
  const templates = new Map();
  let folders = [], form = [];
  for (const line of text.split('\n').filter(l => l.trim() && !l.startsWith('//'))) {
    const group = line.match(/^\[(.*)\]$/);
    if (group) {
      folders = group[1].split(',').map(name => name.trim());
      form = [];
    } else if (line.startsWith('    ')) {
      form.push(line.slice(4));
    } else {
      const [names, Model, Color, Size] = line.split(/ +/);
      const [name, forms] = names.split('..');
      for (let i = 0; i <= Number(forms || 0); ++i) {
        const Name = name + (i || '');
        const words = { Name, Model, Color, Size };
        for (const where of folders)
          templates.set(`${where}/${Name}.object`, form.join('\n').replace(/\{(\w+)\}/g, (_, word) => words[word]) + '\n');
      }
    }
  }
  return templates;
}

const templates = readTable(fs.readFileSync(tableFile, 'utf8'));
const isOwn = file => fs.existsSync(path.join(assets, file));
const list = path.join(folder, 'Models.written');
if (fs.existsSync(list))
  for (const old of fs.readFileSync(list, 'utf8').split('\n').filter(file => file && !templates.has(file) && !isOwn(file)))
    fs.rmSync(path.join(folder, old), { force: true });
for (const [file, text] of templates)
  if (!isOwn(file)) {
    fs.mkdirSync(path.dirname(path.join(folder, file)), { recursive: true });
    fs.writeFileSync(path.join(folder, file), text);
  }
fs.writeFileSync(list, [...templates.keys()].join('\n'));
