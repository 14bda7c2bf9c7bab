/*
 * Checks the avatars one by one and then as a whole. The inner Check looks at the number and the
 * texts of a single row, and the outer one adds that the usual avatar exists and that at least one
 * can be had without any level. The numbers with a special meaning come from ProfileManager, so
 * the table has to keep clear of them.
 */
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.ContentTools.Checks.Tables.Company;

/// <summary>Everybody has a face from the first moment on.</summary>
public sealed class AvatarRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var avatars = content.Table<ProfileAvatarInfoCollection>().ProfileAvatarInfoList;
        var texts = content.FirstTexts;
        // The last two parts ask for a single fitting row anywhere in the table, so they give one
        // mistake at most, however many avatars there are. An empty table fails both.
        return
        [
            .. avatars.SelectMany(avatar => Check(avatar, texts)),
            .. avatars.Exists(avatar => avatar.Type == ProfileManager.UsualAvatar) ? Array.Empty<Mistake>()
                : [Mistake.InTable<ProfileAvatarInfoCollection>(
                    $"Type {ProfileManager.UsualAvatar}", "this avatar must be there: whoever owns none wears it.")],
            .. avatars.Exists(avatar => avatar.LevelRequirement < 1) ? Array.Empty<Mistake>()
                : [Mistake.InTable<ProfileAvatarInfoCollection>("LevelRequirement", "a new player needs one with the level 0.")],
        ];
    }

    /// <summary>
    /// The tests don't exclude each other, so one row can give several mistakes.
    /// </summary>
    private static IEnumerable<Mistake> Check(ProfileAvatarInfo avatar, Dictionary<string, string> texts)
    {
        var row = $"Id {avatar.Id}, Type {avatar.Type}";
        if (avatar.Type == ProfileManager.FacebookAvatar)
            yield return Mistake.InTable<ProfileAvatarInfoCollection>(
                row, $"{avatar.Type} means the player's own picture. Take another number.");
        if (avatar.Type < 1)
            yield return Mistake.InTable<ProfileAvatarInfoCollection>(
                row, $"{avatar.Type} means that somebody has no face yet. Take another number.");
        // Name and Description hold keys, not the words themselves, and both are looked up among
        // the first texts.
        foreach (var key in (string[])[avatar.Name, avatar.Description])
            if (!texts.ContainsKey(key))
                yield return Mistake.InTable<ProfileAvatarInfoCollection>(
                    row, $"the text \"{key}\" is missing. Add it to content/{GameContent.PlaceOfFirstTexts}.");
    }
}
