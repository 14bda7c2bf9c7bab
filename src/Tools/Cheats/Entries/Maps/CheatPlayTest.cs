using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>For designers: begins at an island's first quest, and lets people be there at once.</summary>
public sealed class CheatPlayTest : BaseCheat
{
    private const string Maps = "Maps";

    private static readonly (string Label, string Key, int Usual)[] Parameters =
    [
        ("Threshold", CharacterMoveSettings.TELEPORT_THRESHOLD_KEY, CharacterMoveSettings.UsualTeleportThreshold),
        ("Distance", CharacterMoveSettings.TELEPORT_DISTANCE_FROM_TARGET_KEY, CharacterMoveSettings.UsualTeleportDistance),
        ("Run Threshold", CharacterMoveSettings.RUN_THRESHOLD_KEY, CharacterMoveSettings.UsualRunThreshold),
    ];

    [Inject] private readonly Container _diContainer = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;

    public override string Icon => "play";

    public override void Prepare()
    {
        this.SetDropdownArgument(Maps, _mapInfoManager.GetAllTemplateNames());
        this.SetButtonArgument("Enable Fast Resource Collection", EnableFastResourceCollection);
        this.AddHeading("Teleport Parameters");
        ShowParameter(0);
        ShowParameter(1);
        this.AddHeading("User Tap Parameters");
        ShowParameter(2);
        this.SetButtonArgument("Set Parameters", SetParameters);
        this.SetButtonArgument("Reset Parameters", ResetParameters);
    }

    /// <exception cref="ArgumentException">The story doesn't come to that island.</exception>
    public override void ApplyCheat()
    {
        var map = this.GetDropdownArgument(Maps) ?? "";
        if (FindFirstQuest(map) == null) throw new ArgumentException($"No quest of the story is played on {map}");
        StartGameWithMap(map);
    }

    /// <summary>Does nothing for an island without a story.</summary>
    public void StartGameWithMap(string mapIndex)
    {
        if (FindFirstQuest(mapIndex) is not { } first) return;
        App.Log(LogKind.Info, "Found: " + mapIndex);
        CheatStoryQuest.BeginAt(_diContainer, first.QuestId);
    }

    /// <summary>Until the next start, whoever is on the island now is at once where he is sent, and done with his work there.</summary>
    public void EnableFastResourceCollection() => RespawnCharacters(QuickHands.GiveTo);

    private StoryQuestInfo? FindFirstQuest(string mapIndex) =>
        _storyQuestManager.GetCollection().StoryQuests.Find(quest => quest.MapIndex == mapIndex);

    /// <summary>A field without a number leaves its parameter as it is.</summary>
    private void SetParameters()
    {
        foreach (var (label, key, _) in Parameters)
            if (this.GetIntArgument(label) is { } value)
                _configurationManager.SetOverrideConfiguration(key, value.ToString(CultureInfo.InvariantCulture));
        RespawnCharacters();
    }

    private void ResetParameters()
    {
        foreach (var (_, key, _) in Parameters) _configurationManager.ClearOverrideConfiguration(key);
        for (var i = 0; i < Parameters.Length; i++) ShowParameter(i);
        this.RefreshView();
        RespawnCharacters();
    }

    private void ShowParameter(int index)
    {
        var (label, key, usual) = Parameters[index];
        this.SetIntArgument(label, _configurationManager.GetIntConfiguration(key, usual));
    }

    private void RespawnCharacters(Action<CharacterController>? change = null)
    {
        foreach (var model in _characterManager.GetAllCharacters().ConvertAll(character => character.GetModel()))
        {
            _characterManager.DespawnCharacter(model);
            _characterManager.SpawnCharacter(model, character =>
            {
                if (character != null) change?.Invoke(character);
            });
        }
    }
}
