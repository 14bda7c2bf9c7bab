/*
 * Checks the journey between maps against the order of the story. Scenes sees that each map gets
 * opened and that ChangeMap comes at a fitting point, and Landings that the first quest leading to
 * an island finds it open and brings somebody ashore. Orders looks at the numbering of the maps,
 * and Souvenirs at where expedition decorations are given. AfterTheJourney and OpenedBefore answer
 * what follows a ChangeMap and what earlier scenes have opened.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>
/// Every island is opened by a scene of the story, somebody lands there who can clear it, and what it gives at its end can be had.
/// </summary>
public sealed class JourneyRule : IContentRule
{
    /// <summary>
    /// Orders names only the first map out of step, since one gap shifts all behind it: with 0, 1
    /// and 3, the third is told to be 2.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
        [.. Scenes(content), .. Orders(content.Maps), .. Landings(content), .. Souvenirs(content)];

    private static IEnumerable<Mistake> Scenes(GameContent content)
    {
        // Only scenes that belong to a story quest count, so a map activated by an unused scene is
        // still reported as closed.
        var played = content.Story.SelectMany(content.ScenesOf).ToList();
        var opened = played.SelectMany(CutsceneMaps.ActivatedBy).ToHashSet();
        foreach (var map in content.Maps.Where(map => map.IsPlayable && !MapTypeHelper.IsTutorialMap(map.TemplateName)))
            if (!opened.Contains(map.TemplateName))
                yield return Mistake.InTable<MapInfoCollection>(map.TemplateName,
                    "it never opens. Let a scene of the quest before it \"ActivateMap\" it.");
        // One mistake for each scene is enough; the command named is the one with the lowest Id.
        foreach (var scene in played)
            if (AfterTheJourney(scene).FirstOrDefault(command => CutsceneCommands.MovesSomebody(command.CommandName)) is { } late)
                yield return Mistake.InTable<CutsceneInfoCollection>(
                    $"Name {scene.Name}, Id {late.Id}",
                    "nobody can be moved any more after \"ChangeMap\". Let the next quest's scene do it.");

        var scenes = content.Table<CutsceneInfoCollection>().InfosByName;
        // A quest whose PreCutsceneName matches no scene is skipped.
        foreach (var quest in content.Story)
            if (scenes.GetValueOrDefault(quest.PreCutsceneName) is { } scene && CutsceneMaps.VisitedBy(scene).Contains(quest.MapIndex))
                yield return Mistake.InTable<CutsceneInfoCollection>(
                    $"Name {scene.Name}",
                    $"\"ChangeMap\" leads nowhere, for the player is on \"{quest.MapIndex}\" already. Take it out.");
    }

    /// <summary>
    /// Starts from the followers of each ChangeMap, so the journey itself isn't included unless a
    /// way leads back to it.
    /// </summary>
    private static IEnumerable<CutsceneCommandInfo> AfterTheJourney(CutsceneInfo scene)
    {
        // Needs unique ids and NextCommands that exist; a duplicate throws here, a missing one in
        // the lookup below.
        var commands = scene.Data.ToDictionary(command => command.Id);
        var journeys = scene.Data.Where(command => command.CommandName == CutsceneCommands.ChangeMap);
        return Course.After(journeys.SelectMany(journey => journey.NextCommands), id => commands[id].NextCommands).Order()
            .Select(id => commands[id]);
    }

    /// <summary>Whoever reaches an island takes leave of the one whose number is lower by one.</summary>
    private static IEnumerable<Mistake> Orders(List<MapInfo> maps) => maps.OrderBy(map => map.Order).Index()
        .Where(map => map.Item.Order != map.Index).Take(1)
        .Select(map => Mistake.InTable<MapInfoCollection>(map.Item.TemplateName,
            $"its \"Order\" must be {map.Index}. Islands are counted from 0, without a gap, and each has a number of its own."));

    /// <summary>Without the party nobody could clear anything.</summary>
    private static IEnumerable<Mistake> Landings(GameContent content)
    {
        var scenes = content.Table<CutsceneInfoCollection>().InfosByName;
        var journeys = from quest in content.Story
                       from task in quest.Tasks
                       where task.Type == nameof(TaskType.GoToExpedition)
                       select (Quest: quest, Map: task.MapIndex());
        // Keeps the first journey to each map in the order of the story. Later quests find the
        // island open and the party already there.
        var first = journeys.Where(journey => MapTypeHelper.IsExpeditionMap(journey.Map) || MapTypeHelper.IsEventMap(journey.Map))
            .DistinctBy(journey => journey.Map);
        foreach (var (quest, map) in first)
        {
            if (!OpenedBefore(content, quest).Contains(map))
                yield return quest.Wrong($"nobody gets to \"{map}\" yet. Let the scene of an earlier quest \"ActivateMap\" it.");
            // Comparing with true covers both cases: the scene is missing, or it has no
            // ShowCharacter.
            if (scenes.GetValueOrDefault(quest.PostCutsceneName)
                ?.Data.Exists(command => command.CommandName == CutsceneCommands.ShowCharacter) != true)
                yield return quest.Wrong(
                    $"its \"PostCutsceneName\" plays on \"{map}\" and must bring somebody there with \"ShowCharacter\".");
        }
    }

    /// <summary>Home is never finished.</summary>
    private static IEnumerable<Mistake> Souvenirs(GameContent content) =>
        from gift in content.Table<DecorationItemsCollection>().DecorationItems
        where gift.DecorationItemCategory == DecorationItemCategory.Expedition && !MapTypeHelper.IsExpeditionMap(gift.MapIndex)
        select Mistake.InTable<DecorationItemsCollection>(
            $"Id {gift.Id}", "nobody would ever get it. \"MapIndex\" must name an island of the journey, which gives it at its end.");

    /// <summary>Its own first scene is over when the player sets out.</summary>
    private static IEnumerable<string> OpenedBefore(GameContent content, StoryQuestInfo quest)
    {
        // What counts is QuestsBefore, not the place in the list. The quest's own PreCutsceneName
        // is added, but its later scene would open the map too late.
        var done = content.QuestsBefore(quest);
        return content.Story.Where(earlier => done.Contains(earlier.QuestId)).SelectMany(content.ScenesOf)
            .Concat(content.ScenesOf(quest).Where(scene => scene.Name == quest.PreCutsceneName))
            .SelectMany(CutsceneMaps.ActivatedBy);
    }
}
