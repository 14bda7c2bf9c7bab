using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Common.Merge;

/// <summary>The small games between the scenes of the story.</summary>
public interface IMiniGamesInfoManager
{
    /// <summary>The window of the game, which the player may leave out.</summary>
    /// <exception cref="ArgumentException">There is none of that name.</exception>
    PopupData GetPopupData(string name);

    /// <summary>It lies in the album already: the player may have found it before the story came to it.</summary>
    bool IsDone(string name);
}
