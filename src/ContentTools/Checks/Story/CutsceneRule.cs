/*
 * Checks the cutscene table in two rounds. For a scene as a whole, FaultsOfCourse follows the ways
 * between commands and TornCameras looks for camera commands that would run together. Then each
 * command is checked alone: Words compares its parameters with CommandWords, Names looks up what
 * they refer to, and LongPages counts lines. The helpers return plain sentences, and Check adds
 * the scene and command they belong to.
 */
using System.Globalization;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Figures;
using BrindleCove.ContentTools.Sounds;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every scene comes to its own end. One that loses its way breaks off in the middle.</summary>
public sealed class CutsceneRule : IContentRule
{
    /// <summary>
    /// Compared as text, so a facing must be spelled exactly like the enum name; a number or other
    /// capitals won't do.
    /// </summary>
    private static readonly string[] Facings = Enum.GetNames<CharacterFacing>();

    /// <summary>What leads the view somewhere, and what zooms. Each ends what another one of its kind has begun.</summary>
    private static readonly string[][] CameraCommands =
    [
        ["MoveCamera", "MoveAndZoomCamera", "SetCameraPosition", "SetCameraPositionAndZoom", "StartCameraFollow", "StopCameraFollow"],
        ["ZoomCamera", "MoveAndZoomCamera", "SetCameraZoom", "SetCameraPositionAndZoom"],
    ];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var scene in content.Table<CutsceneInfoCollection>().Cutscenes)
        {
            // TornCameras takes commands of one camera kind with equal Requirements as
            // simultaneous: if 4 and 5 both wait for 3 and both move the view, they are reported
            // together. MoveAndZoomCamera belongs to both kinds, so a pair of them turns up twice
            // until Distinct removes one.
            foreach (var cure in FaultsOfCourse(scene).Concat(TornCameras(scene)))
                yield return Mistake.InTable<CutsceneInfoCollection>($"Name {scene.Name}", cure);
            // These checks need only the command itself, so they also run in a scene whose course
            // is broken.
            foreach (var command in scene.Data)
                foreach (var cure in Words(command).Concat(Names(content, command)).Concat(LongPages(content, command)))
                    yield return Mistake.InTable<CutsceneInfoCollection>($"Name {scene.Name}, Id {command.Id}", cure);
        }
    }

    /// <summary>
    /// Stops at the first fault, because later steps build on earlier ones: ids must be unique and
    /// links must lead somewhere before the ways are followed. Keep this order when adding a check.
    /// </summary>
    private static IEnumerable<string> FaultsOfCourse(CutsceneInfo scene)
    {
        var ids = scene.Data.Select(command => command.Id).ToHashSet();
        if (ids.Count < scene.Data.Count) return ["two commands have one \"Id\"."];
        if (scene.Data.Count(command => command.CommandName == CutsceneCommands.Start) != 1) return ["exactly one command is \"Start\"."];
        // Looks both ways: at ids a command leads to and at ids it waits for.
        var lost = scene.Data.SelectMany(command => command.NextCommands.Concat(command.Requirements)).Except(ids).ToList();
        if (lost.Count > 0) return [$"there is no command {lost[0]}, though another leads to it or waits for it."];

        var ways = scene.Data.SelectMany(command => command.NextCommands.Select(next => (Next: next, command.Id)));
        // A lookup gives an empty sequence for an unknown id, so a command nobody leads to must
        // have empty Requirements.
        var before = ways.ToLookup(way => way.Next, way => way.Id);
        // Both sides are sorted, so the order in the table doesn't matter, but repeats do. If 2
        // and 3 lead to 4, its Requirements must be 2 and 3, no more and no less.
        if (scene.Data.Find(command => !command.Requirements.Order().SequenceEqual(before[command.Id].Order())) is { } impatient)
            return [$"the \"Requirements\" of command {impatient.Id} must name all commands that lead to it, and no other."];
        // Where a choice parts the ways, each of them has to end.
        if (scene.FindBehindTwoChoices() is { } locked)
            return [$"command {locked.Id} waits for two choices, and the player takes only one. Lead each to an \"End\" of its own."];
        // Only "End" may have no NextCommands.
        if (scene.Data.Find(command => command.NextCommands.Count == 0 && command.CommandName != CutsceneCommands.End) is { } dead)
            return [$"after command {dead.Id} nothing follows. Lead it to \"End\"."];
        if (!HasEnd(scene)) return ["its \"End\" is never reached."];
        // Playing the scene through finds commands that look well linked but never get their turn.
        var begun = new CutsceneCommandIterator(scene).ToHashSet();
        if (scene.Data.Find(command => !begun.Contains(command)) is { } idle)
            return [$"command {idle.Id} never begins: nothing leads there, or it waits for something that doesn't come."];
        if (scene.Data.Find(LosesItsRest) is { } journey)
            return [$"what follows command {journey.Id} must wait for it alone, or whoever closes the game on the way never sees it."];
        // Only the two totals for the whole scene are compared.
        return Count(CutsceneCommands.FadeIn) == Count(CutsceneCommands.FadeOut)
            ? []
            : ["every \"CutsceneFadeIn\" needs its \"CutsceneFadeOut\", or the player sees no more of the scene."];

        int Count(string name) => scene.Data.Count(command => command.CommandName == name);
        // Asks for the part of the scene that remains on the new map and plays it by itself;
        // without an "End" there, the journey is at fault. A ChangeMap without a MapIndex is
        // passed over, as there is no map to ask for.
        bool LosesItsRest(CutsceneCommandInfo command) => command.CommandName == CutsceneCommands.ChangeMap
            && command.Parameters.HasParam(StepKey.MapIndex) && !HasEnd(scene.GetRestOn(command.Parameters.GetParam(StepKey.MapIndex))!);
    }

    /// <summary>The scene would wait for a glide that never comes to its end.</summary>
    private static IEnumerable<string> TornCameras(CutsceneInfo scene) => CameraCommands
        .SelectMany(kind => scene.Data.Where(command => kind.Contains(command.CommandName))
            .GroupBy(command => string.Join(',', command.Requirements.Order())))
        .Where(together => together.Count() > 1)
        .Select(together => $"commands {string.Join(" and ", together.Select(command => command.Id))} move the camera at the same time. "
            + "Let one lead to the other.")
        .Distinct();

    /// <summary>
    /// Each call starts a new iterator, so the scene is played from its beginning, and Any stops at
    /// the first "End".
    /// </summary>
    private static bool HasEnd(CutsceneInfo scene) =>
        new CutsceneCommandIterator(scene).Any(command => command.CommandName == CutsceneCommands.End);

    private static IEnumerable<string> Words(CutsceneCommandInfo command)
    {
        // Without an entry in CommandWords there is nothing to compare the parameters with, so one
        // message is all an unknown command gets from here.
        if (!CommandWords.Of.TryGetValue(command.CommandName, out var words))
        {
            yield return $"nobody knows the command \"{command.CommandName}\".";
            yield break;
        }

        var there = command.Parameters.Values;
        foreach (var word in words.Needed.Where(word => !there.ContainsKey(word))) yield return $"{command.CommandName} needs \"{word}\".";
        // A parameter must be in Needed or Possible; a misspelled one is reported here, and as
        // missing above if it was needed.
        foreach (var word in there.Keys.Except(words.Needed).Except(words.Possible))
            yield return $"{command.CommandName} doesn't know \"{word}\".";
        // WantedFor reads with the invariant culture. "1.5" fails as a whole number, "1,5" fails
        // as a decimal, and so does "NaN", which parses but isn't finite.
        foreach (var (word, value) in there)
            if (WantedFor(word, value) is { } wanted) yield return $"\"{word}\" must be {wanted}, not \"{value}\".";
        if (there.TryGetValue(StepKey.Facing, out var facing) && !Facings.Contains(facing))
            yield return $"nobody can face \"{facing}\". Known are {string.Join(", ", Facings)}.";
    }

    /// <summary>None if the game can read the value.</summary>
    private static string? WantedFor(string word, string value) => CommandWords.KindOf(word) switch
    {
        WordKind.Whole when !int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _) => "a whole number",
        WordKind.Decimal when !float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            || !float.IsFinite(number) => "a number with a point",
        WordKind.YesNo when !bool.TryParse(value, out _) => "true or false",
        _ => null,
    };

    private static IEnumerable<string> Names(GameContent content, CutsceneCommandInfo command)
    {
        var people = content.Table<CharacterInfoCollection>().InfosByTemplateName;
        foreach (var (word, value) in command.Parameters.Values)
        {
            // Each word has its own place to look in, and words without one pass. An empty value
            // is allowed for characters, TranslationKey and Picture, but must be found like any
            // other for the rest. Whoever adds a parameter that names something has to add its
            // case here, or wrong names go unnoticed.
            var isThere = word switch
            {
                StepKey.DialogueName => content.Table<DialogueCollection>().InfosByName.ContainsKey(value),
                StepKey.SpeechBubbleName => content.Table<SpeechBubbleCollection>().InfosByName.ContainsKey(value),
                StepKey.Character or StepKey.OtherCharacter => value == "" || people.ContainsKey(value),
                StepKey.MapItemDefinitionId => content.HasItem(value),
                StepKey.PuzzleName => content.RowsOf<MiniGamesInfoCollection>().Any(puzzle => (string?)puzzle.Json["Name"] == value),
                StepKey.MapIndex => content.HasMap(value),
                StepKey.TranslationKey => value == "" || content.FirstTexts.ContainsKey(value),
                StepKey.Picture => value == "" || content.Named.Has(QuestAreaItem.QuestBundle, value),
                StepKey.Choice => content.Named.Has(DynamicSpriteBundleNames.CHOICE_THUMBNAILS_BUNDLENAME, value),
                StepKey.Animation => ContentFolders.IsThere(Path.Combine(content.Folders.Sources, PeopleBundles.Clips, value + ".json")),
                StepKey.Tune => SoundSource.In(content.Folders.Sounds).Any(sound => sound.Key == value),
                _ => true,
            };
            if (!isThere) yield return $"there is no \"{value}\" that could be its \"{word}\".";
        }
    }

    /// <summary>Nobody would see their last lines.</summary>
    private static IEnumerable<string> LongPages(GameContent content, CutsceneCommandInfo command)
    {
        // Only pages are measured. The first line is the heading, so the number of line breaks
        // equals the number of lines below it: exactly BookPage.Lines breaks still fit, one more
        // is reported for each text table concerned. A missing key counts as an empty text and
        // passes here.
        if (command.CommandName != CutsceneCommands.ShowPage) return [];
        var key = command.Parameters.GetOptionalParam(StepKey.TranslationKey, "");
        return content.Texts.Where(texts => texts.Value.GetValueOrDefault(key, "").Count(letter => letter == '\n') > BookPage.Lines)
            .Select(texts => $"below its heading, \"{key}\" has more than {BookPage.Lines} lines in texts/{texts.Key}.");
    }
}
