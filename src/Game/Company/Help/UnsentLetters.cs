using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Help;

/// <summary>What the player has written to the help desk and the backend hasn't got for certain. It outlasts the game.</summary>
public sealed class UnsentLetters
{
    private const string Key = "Support.Unsent";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    private readonly List<string> _onTheirWay = [];

    /// <summary>For the next letter. It waits here while the window is closed, and after a start with all that was on its way.</summary>
    public string Draft
    {
        get => Unsent.Text;
        set
        {
            Unsent.Text = value;
            Keep();
        }
    }

    private Draft Unsent => field ??= new("\n\n") { Text = _playerPreferences.GetText(Key) };

    /// <param name="text">What the player has written.</param>
    /// <param name="report">What it is about. A complaint that comes back says so by itself.</param>
    /// <returns>The letter, for whoever hears what becomes of it.</returns>
    public string SetOut(string text, string? report)
    {
        var letter = Unsent.Join(text, report);
        _onTheirWay.Add(letter);
        Keep();
        Save();
        return letter;
    }

    /// <summary>It has arrived, or the player still has it before them.</summary>
    public void Forget(string letter)
    {
        _onTheirWay.Remove(letter);
        Keep();
        Save();
    }

    public void TakeBack(string letter)
    {
        Unsent.TakeBack(letter);
        Forget(letter);
    }

    /// <summary>Puts all of it on the disk. A game that crashes may be just what the player writes about.</summary>
    public void Save() => Preferences.FlushLater();

    private void Keep() => _playerPreferences.Set(Key, Unsent.Join([.. _onTheirWay, Draft]));
}
