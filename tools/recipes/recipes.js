#!/usr/bin/env node
// Writes common/Resources/Reciepts.txt and Puzzles.txt from the boards that are drawn in the texts beside this file.
// Run it after a change there, and commit both.
//
// What the game's level editor has changed is kept whole in Edited.txt, and stands in place of the drawing. To draw such
// a recipe again, take it out there.
//
// A recipe is a line with its name and settings, then its board from the top row down. A line "then" begins the next
// stage. Boards are put in the middle of the part of the grid that the panel leaves free.
//
//     -  no cell      .  free          r b y  a sleeping element     R B Y  the same under glass
//     1 2 3  the same under strong glass, which takes two blows
//     G  a good one   E  an evil one   e  an evil one asleep   *  a golden one
//     m  only to move into    M  the same, and it corrodes    p  only to add on, and it charges
//     W  as M, and P  as p, and what they corrode infects its neighbours
//     k  closes when the hammers run out
//     x  a chip; four of them in a square are a module
//     t  becomes a chip when an element is moved away
//     C  a cube with five elements     S  a cube with hammers        o  a shredder     O  one with a lid
//     q  a quarter of the large shredder, Q  of one with a lid; a board has one at most
//
// On an armour's board a letter names the part that a cell belongs to, and a capital has a chip on it:
//     c chest   b back   h left hand   g right hand   l left leg   r right leg
'use strict';
const fs = require('fs');
const path = require('path');

const Columns = 16, Rows = 9, MiddleX = 5, MiddleY = 4, ChainLength = 3, Endless = 300;
const Status = {UnUse: 0, Free: 1, Occupied: 3};
const MoveOn = 1, AddOn = 2;
const Colors = {r: ['Red', 1], b: ['Blue', 0], y: ['Yellow', 2]};
const Marks = {m: 1, k: 3, p: 5, M: 6, W: 8, P: 9};
const Spells = {o: 0, C: 2, S: 4, t: 7, O: 9};
const LargeSpells = {q: 1, Q: 10};
const Glass = 5, StrongGlass = 8;
const UnderStrongGlass = {1: 'r', 2: 'b', 3: 'y'};
const Sides = {G: ['b', 4], E: ['y', 5], e: ['y', 2]}; // colour and state
const Parts = 'cbhglr';
const Races = ['Admar', 'Animit', 'Orthoprax', 'Terron'];
const Weights = ['Light', 'Medium', 'Heavy'];
const Difficulties = ['Minimum', 'Medium', 'Maximum', 'Null'];

const typed = (name, record) => ({$type: `Trelvane.Common.Domain.Craft.${name}, Trelvane.Common`, ...record});
const list = (setting) => (setting ? setting.split(',') : []);

function read(file) {
    const recipes = [];
    for (const line of fs.readFileSync(path.join(__dirname, file), 'utf8').split('\n')) {
        const words = line.replace(/\/\/.*/, '').trim().split(/\s+/);
        if (!words[0])
            continue;
        if (!line.startsWith(' '))
            recipes.push({name: words[0], boards: [[]], ...Object.fromEntries(words.slice(1).map((w) => w.split('=')))});
        else if (words[0] === 'then')
            recipes.at(-1).boards.push([]);
        else
            recipes.at(-1).boards.at(-1).push(words);
    }
    return recipes;
}

// Calls with the sign of every cell that there is, and its place on the grid.
function eachCell(board, visit) {
    const left = MiddleX - Math.floor(board[0].length / 2), bottom = MiddleY - Math.floor(board.length / 2);
    board.forEach((row, down) => {
        if (row.length !== board[0].length)
            throw new Error(`a row of another length: ${row.join(' ')}`);
        row.forEach((sign, i) => sign !== '-' && visit(sign, {X: left + i, Y: bottom + board.length - 1 - down}));
    });
}

function emptyStage(board) {
    const stage = {GridList: [], Elements: [], Chips: [], Marks: [], Spells: []};
    for (let X = 0; X < Columns; ++X) {
        stage.Elements.push(Array(Rows).fill(null));
        for (let Y = 0; Y < Rows; ++Y)
            stage.GridList.push({X, Y, Status: [Status.UnUse]});
    }
    eachCell(board, (_, {X, Y}) =>
        Object.assign(stage.GridList[X * Rows + Y], {Status: [Status.Free], Character: [MoveOn, AddOn]}));
    return stage;
}

function questStage(board, cubeReward) {
    const stage = emptyStage(board);
    eachCell(board, (sign, at) => {
        const put = (color, more) => (stage.Elements[at.X][at.Y] =
            {...at, ID: 'Metall' + color[0], Interactable: true, ColorType: color[1], ...more});
        const cast = (SpellType, more) => stage.Spells.push({SpellType, OccupideCell: [at], ...more});
        if (sign.toLowerCase() in Colors) {
            put(Colors[sign.toLowerCase()]);
            if (!(sign in Colors))
                cast(Glass);
        } else if (sign in UnderStrongGlass) {
            put(Colors[UnderStrongGlass[sign]]);
            cast(StrongGlass);
        } else if (sign in Sides)
            put(Colors[Sides[sign][0]], {State: Sides[sign][1], Power: 1});
        else if (sign === '*')
            put(['', 6], {ID: 'SpecialCubeGold', Type: 6});
        else if (sign === 'x')
            stage.Chips.push(at);
        else if (sign in Marks)
            stage.Marks.push({...at, MarkType: Marks[sign]});
        else if (sign in Spells)
            cast(Spells[sign], sign === 'C' ? {SpellExtraInfo: cubeReward} : {});
        else if (sign in LargeSpells) {
            const known = stage.Spells.find(({SpellType}) => SpellType === LargeSpells[sign]);
            known ? known.OccupideCell.push(at) : cast(LargeSpells[sign]);
        } else if (sign !== '.')
            throw new Error(`an unknown sign: ${sign}`);
    });
    return stage;
}

// The halves of the weapon lie at both ends of the last board.
function backdrop(Name, board) {
    const cells = [];
    eachCell(board, (_, at) => cells.push(at));
    const columns = cells.map(({X}) => X);
    return {Part1X: Math.min(...columns), Part1Y: MiddleY, Part2X: Math.max(...columns), Part2Y: MiddleY, Name};
}

function quest(row) {
    const stock = list(row.stock).map((entry) => entry.split(':'));
    return {
        _id: row.name, Name: row.name, Sprite: row.name,
        StageList: row.boards.map((board) => questStage(board, stock[0][0])),
        ElementsList: stock.map(([id]) => id), Perks: list(row.perks), Steps: Number(row.steps ?? 0),
        QuestTyps: list(row.tips),
        ElementsQuantity: stock.map(([ElementID, count]) => ({ElementID, Quantity: Number(count ?? Endless)})),
    };
}

// Three quests in a row are a chain. The first chain of a chapter is its main one; the others are numbered.
function chainedQuest(row) {
    const [chapter, number] = row.name.slice('Quest'.length).split('_').map(Number);
    const chain = Math.floor((number - 1) / ChainLength), place = (number - 1) % ChainLength;
    return typed('BaseQuestReciept', {
        ...quest(row), ReceptType: 1, RequiredLevel: chapter, Prefix: ' ABCDE'[chain].trim(),
        RewardItems: [row.reward ?? 'Larec'],
        Background: row.back && backdrop(row.back, row.boards.at(-1)),
        PrevQuest: place > 0 ? `Quest${chapter}_${number - 1}` : '',
        NextQuest: place < ChainLength - 1 ? `Quest${chapter}_${number + 1}` : '',
    });
}

function puzzle(row) {
    return typed('BasePuzzleReciept', {
        ...quest(row), ReceptType: 3, RequiredLevel: Number(row.level),
        diffutical: Math.min(Number(row.level), 3) - 1, diffOnLvL: Difficulties.indexOf(row.difficulty),
    });
}

function armour(row) {
    const [race, weight] = row.name.split('_');
    const stage = emptyStage(row.boards[0]);
    const PartsPosition = [...Parts].map((_, ArmorPartType) => ({ArmorPartType, Position: []}));
    eachCell(row.boards[0], (sign, at) => {
        PartsPosition[Parts.indexOf(sign.toLowerCase())].Position.push(at);
        if (!Parts.includes(sign)) {
            stage.Chips.push(at);
            stage.GridList[at.X * Rows + at.Y].Status = [Status.Occupied]; // the goals count the cells for elements
        }
    });
    return typed('BaseCustomReciept', {
        _id: row.name, Name: row.name, Sprite: row.name, RequiredLevel: 1, StageList: [stage], ReceptType: 2,
        Steps: Number(row.steps), PartsPosition, Race: Races.indexOf(race), ArmorType: Weights.indexOf(weight),
    });
}

const editedFile = path.join(__dirname, 'Edited.txt');
const edited = fs.existsSync(editedFile) ? JSON.parse(fs.readFileSync(editedFile, 'utf8')) : {Edited: [], Removed: []};

function withEdited(recipes, isPuzzle) {
    const changed = new Map(edited.Edited.filter((recipe) => recipe.$type.includes('Puzzle') === isPuzzle)
        .map((recipe) => [recipe._id, recipe]));
    const drawn = recipes.filter(({_id}) => !edited.Removed.includes(_id) && !changed.has(_id));
    return [...drawn, ...changed.values()];
}

function write(name, recipes) {
    const withoutZeros = function (key, value) {
        return !Array.isArray(this) && (value === 0 || value === '' || value?.length === 0) ? undefined : value;
    };
    const lines = recipes.map((recipe) => JSON.stringify(recipe, withoutZeros));
    fs.writeFileSync(path.join(__dirname, '../../common/Resources', name), `[\n${lines.join(',\n')}\n]\n`);
}

write('Reciepts.txt', withEdited([...read('Quests.txt').map(chainedQuest), ...read('Armours.txt').map(armour)], false));
write('Puzzles.txt', withEdited(read('Puzzles.txt').map(puzzle), true));
