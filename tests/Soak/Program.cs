/*
 * Takes the first argument as the mode and the rest as its options, runs that one long test and
 * turns its result into the exit code. 0 means that it went well, 1 that it found faults, and 2
 * that the mode is unknown; victim gives back a code of its own. Without arguments it is play.
 * Options count by their place, so an earlier one must be given to reach a later one.
 */
using BrindleCove.Soak;
using BrindleCove.Soak.Evening;
using BrindleCove.Soak.Kills;
using BrindleCove.Soak.MergeTable;
using BrindleCove.Soak.Sound;
using BrindleCove.Soak.Year;

// Each plays long, to find what shows only after hours. A seed plays the same way again.
var (mode, options) = args is [var first, .. var rest] ? (first, rest) : ("play", []);
// Takes the usual number where the option is missing: "play 60" gives 60 minutes and seed 1. An
// option that is there but is no whole number makes int.Parse throw.
int Number(int index, int usual) => index < options.Length ? int.Parse(options[index]) : usual;
switch (mode)
{
    case "bot":
        return BotIslands.Run(options.ElementAtOrDefault(0)) ? 0 : 1;
    case "bothome":
        return BotAtHome.Run(first: Number(0, 0), step: Number(1, 1)) ? 0 : 1;
    case "play":
        return LongPlay.Run(minutes: Number(0, 180), seed: Number(1, 1)) ? 0 : 1;
    case "evening":
        return FirstEvening.Run(minutes: Number(0, 120), seed: Number(1, 1)) ? 0 : 1;
    case "purse":
        // Without a third option save is null.
        return StoryPurse.Run(minutes: Number(0, 900), seed: Number(1, 1), save: options.ElementAtOrDefault(2)) ? 0 : 1;
    case "month":
        return Month.Run(seed: Number(0, 1)) ? 0 : 1;
    case "year":
        // Only the exact word "kills" in third place turns the kills on, so days and seed must
        // stand before it.
        return YearPlay.Run(days: Number(0, 365), seed: Number(1, 1), isKilled: options.ElementAtOrDefault(2) == "kills") ? 0 : 1;
    case "sound":
        return SoundOfPlay.Run(minutes: Number(0, 10), island: options.ElementAtOrDefault(1), file: options.ElementAtOrDefault(2)) ? 0 : 1;
    case "taps":
        // The island comes first here, so the numbers begin at index 1.
        return RandomTaps.Run(options.ElementAtOrDefault(0) ?? "Base", minutes: Number(1, 60), seed: Number(2, 1)) ? 0 : 1;
    case "kill":
        return await KillTest.Run(kills: Number(0, 200), seed: Number(1, 1)) ? 0 : 1;
    case "restarts":
        // The first ten restarts come before the first measurement, so fewer than that compare
        // nothing.
        return Restarts.Run(times: Number(0, 1000)) ? 0 : 1;
    case "table":
        // The weeks are played twice, so 8 means 16 weeks in all.
        return TableWeeks.Run(weeks: Number(0, 8), seed: Number(1, 1)) ? 0 : 1;
    case "jumps":
        // Here first is a place in the list of the story's quests, counted from 0, while jump
        // takes the id of a quest.
        return QuestJumps.Run(first: Number(0, 0), step: Number(1, 1)) ? 0 : 1;
    case "jump":
        return QuestJumps.PlayOn(quest: Number(0, 12), minutes: Number(1, 180)) ? 0 : 1;
    case "compare":
        return JumpedSave.Compare(quest: Number(0, 2061)) ? 0 : 1;
    case "save":
        // The file has no usual value and must be given.
        return KeptSave.Make(options[0], minutes: Number(1, 60)) ? 0 : 1;
    case "victim":
        // The number goes out as it is, not turned into 0 or 1.
        return Victim.Play(options[0], later: Number(1, 0), seed: Number(2, 1));
    default:
        // Goes to the error stream, apart from what the tests write. A new mode needs its line
        // here as well as its case above.
        Console.Error.WriteLine("""
            bot [ISLAND]: the makers' machine player plays islands to their end, and reports
            bothome [first] [step]: each quest of the cove, with his own hands and without help
            play [minutes] [seed]: the story, then open islands
            evening [minutes] [seed]: the first hours of a quick hand, and all in them that comes by itself
            purse [minutes] [seed] [FILE.zip]: the story, what each quest takes and what the player has after it; or the rest of a kept game
            month [seed]: somebody who comes back after hours and days
            year [days] [seed] [kills]: the cove after the story, for somebody who comes daily, then weekly, then after three months
            sound [minutes] [island, scene of the cove or "new"] [FILE.wav]: what the speakers get, how loud it is, and what the player did without hearing anything
            taps [island] [minutes] [seed]: random taps, drags and zooms
            kill [times] [seed]: kills the game while it plays and saves, sets its clock wrong and damages its files
            restarts [times]: restarts from within the game, and what they leave behind
            table [weeks] [seed]: weeks at the merge table, once tidily and once carelessly
            jumps [first] [step]: to each quest of the story with the makers' cheat, and plays it
            jump [quest] [minutes]: to one quest, and plays on from there
            compare [quest]: what the jump to a quest of the cove gives, beside what one has who played up to there
            save FILE.zip [minutes]: a played game for tests/Game.Tests/Saves, one for each version that players get
            """);
        return 2;
}
