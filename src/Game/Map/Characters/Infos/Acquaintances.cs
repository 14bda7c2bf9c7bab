/*
 * Decides whether somebody has been met by looking up their info, by name or by id, and asking
 * whether all their ComesWithQuests are finished. An unknown person or an empty list counts as
 * met.
 */
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <inheritdoc cref="IAcquaintances"/>
public sealed class Acquaintances : IAcquaintances
{
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    public bool HaveMet(string person)
    {
        // Only the part before the first hyphen counts: "anna-2" finds "Anna".
        var name = person.Split('-')[0];
        return HaveMet(_characterInfoManager.GetCollection().CharacterInfos.Find(info =>
            info.TemplateName.Equals(name, StringComparison.OrdinalIgnoreCase)));
    }

    public bool HaveMet(int characterId) => HaveMet(_characterInfoManager.GetCollection().InfosById.GetValueOrDefault(characterId));

    // The quests of the other opening count as finished.
    private bool HaveMet(CharacterInfo? info) => info == null || info.ComesWithQuests.TrueForAll(_storyQuestManager.IsFinished);
}
