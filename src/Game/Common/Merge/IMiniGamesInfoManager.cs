using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Common.Merge;

/// <summary>The small games between the scenes of the story.</summary>
public interface IMiniGamesInfoManager
{
    /// <summary>Opens the game, which the player may leave out.</summary>
    /// <exception cref="ArgumentException">There is none of that name.</exception>
    PopupData GetPopupData(string name);

    /// <summary>The player has found it by themselves, before the story came to it, and has ended it.</summary>
    bool IsDone(string name);
}
