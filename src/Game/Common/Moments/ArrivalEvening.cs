using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Common.Moments;

/// <summary>
/// The hours after the first look at the island, in which there is enough to discover. Whoever ends the game and begins again goes on with
/// them.
/// </summary>
public sealed class ArrivalEvening
{
    public const string SecondsKey = "unasked.windows.seconds.evening";
    private const string BeginKey = "Brc.FirstEvening";
    private const int UsualSeconds = LiveCalendar.Day / 3;

    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

    // A clock that was wrong then, and was set back, must not make that evening last for months.
    public bool IsNow => Math.Abs(Timestamp.GetServerTimeInSeconds() - _playerPreferences.GetLong(BeginKey)) < Seconds;

    public void NoteBegin()
    {
        if (IsNewcomer && _playerPreferences.GetLong(BeginKey) == 0)
            _playerPreferences.Set(BeginKey, Timestamp.GetServerTimeInSeconds());
    }

    /// <summary>Whoever left their first start before they had seen the island is no brand-new user on the next one.</summary>
    private bool IsNewcomer => _userManager.BrandNewUser || _levelManager.GetLevel() == 1;

    private float Seconds => _userManager.getSettings(SecondsKey).ParseOrDefaultFloat(UsualSeconds);
}
