using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Encounters;

/// <summary>What somebody likes best, as the player has found out.</summary>
public sealed class Likings
{
    private const string Key = "Encounter.Likes.";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    public bool Knows(EncounterInfo encounter) => Has(encounter.Type);
    public void Remember(EncounterInfo encounter) => _playerPreferences.Set(Key + encounter.Type, 1);

    /// <summary>What the player reads before they give anything.</summary>
    public string FindHintKey(EncounterInfo encounter) => Knows(encounter) ? "encounter.liking.known"
        : Has(encounter.MetBefore) ? encounter.ReunionTranslationKey : encounter.HintTranslationKey;

    private bool Has(string type) => _playerPreferences.Has(Key + type);
}
