using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Common.Company;

/// <summary>Nobody is asked whom the player tells of the game: the words lie ready to be pasted.</summary>
public static class CopiedWords
{
    private const char SpaceWithoutBreak = '\u00a0';

    /// <returns>What to say about it: the words themselves, on one line.</returns>
    public static string Copy(string words, LocalizationManager texts)
    {
        App.Copy(words);
        return texts.GetLocalizedString("share.copied", "text", words.Replace(' ', SpaceWithoutBreak));
    }
}
