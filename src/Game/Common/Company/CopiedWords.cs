using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Common.Company;

/// <summary>Nobody is asked whom the player tells of the game: the words lie ready to be pasted.</summary>
public static class CopiedWords
{
    private const char SpaceWithoutBreak = '\u00a0';

    /// <summary>What players tell others of the game.</summary>
    /// <inheritdoc cref="Copy(string, LocalizationManager)"/>
    public static string CopyInvitation(LocalizationManager texts) => Copy("invite.subject", "invite.text", texts);

    /// <summary>Words of the game, behind what they are about.</summary>
    /// <inheritdoc cref="Copy(string, LocalizationManager)"/>
    public static string Copy(string subjectKey, string textKey, LocalizationManager texts) =>
        Copy($"{texts.GetLocalizedString(subjectKey)}: {texts.GetLocalizedString(textKey)}", texts);

    /// <returns>What to say about it: the words themselves, on one line.</returns>
    public static string Copy(string words, LocalizationManager texts)
    {
        App.Copy(words);
        return texts.GetLocalizedString("share.copied", "text", words.Replace(' ', SpaceWithoutBreak));
    }
}
