using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Commands.Characters;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every island is opened by a scene of the story, and somebody lands there who can clear it.</summary>
public sealed class JourneyRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var scenes = content.Table<CutsceneInfoCollection>("Cutscenes").InfosByName;
        var played = content.Story.SelectMany(quest => new[] { quest.PreCutsceneName, quest.PostCutsceneName })
            .Select(name => scenes.GetValueOrDefault(name)).OfType<CutsceneInfo>().ToList();
        foreach (var map in content.Maps.Where(map => map.IsPlayable && !MapTypeHelper.IsTutorialMap(map.TemplateName)))
            if (!played.Exists(scene => scene.Data.Exists(command => command.CommandName == "ActivateMap" && IslandOf(command) == map.TemplateName)))
                yield return Mistake.InTable("MapInfos", map.TemplateName, "it never opens. Let a scene of the quest before it \"ActivateMap\" it.");
        foreach (var scene in played)
        {
            var afterwards = scene.Data.SkipWhile(command => command.CommandName != "ChangeMap").Skip(1).ToList();
            if (afterwards.Find(MovesSomebody) is { } late)
                yield return Mistake.InTable("Cutscenes", $"Name {scene.Name}, Id {late.Id}", "nobody can be moved any more after \"ChangeMap\". Let the next quest's scene do it.");
        }

        foreach (var quest in content.Story)
            if (scenes.GetValueOrDefault(quest.PreCutsceneName)?.Data.Find(command => command.CommandName == "ChangeMap" && IslandOf(command) == quest.MapIndex) is { } round)
                yield return Mistake.InTable("Cutscenes", $"Name {quest.PreCutsceneName}, Id {round.Id}", $"the player is on \"{quest.MapIndex}\" already, and the scene would wait for ever.");
    }

    private static string IslandOf(CutsceneCommandInfo command) => command.Parameters.GetOptionalParam("MapIndex", "");

    private static bool MovesSomebody(CutsceneCommandInfo command) =>
        CutsceneCommands.AllExecutors.Any(type => type.Name == command.CommandName + "Executor" && type.Namespace == typeof(ShowCharacterExecutor).Namespace);
}
