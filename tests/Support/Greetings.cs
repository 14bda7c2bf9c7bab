using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Support;

/// <summary>Whoever comes back is greeted: with a gift, with what they have missed.</summary>
public static class Greetings
{
    private const int Most = 8;

    /// <summary>Takes whatever opens, until nothing does.</summary>
    /// <param name="last">Leaves this window open.</param>
    public static void AnswerGreetings(this TestGame game, string? last = null)
    {
        game.Seconds(3);
        var popups = game.Get<PopupManager>();
        for (var i = 0; i < Most && popups.IsAnyPopupOpen() && (last == null || !popups.IsOpen(last)); i++)
        {
            game.Press(Key.Escape);
            game.Seconds(3);
        }
    }

    /// <summary>Closes whatever opens, until nothing has for a while.</summary>
    public static void CloseWindows(this TestGame game)
    {
        for (var quiet = 0; quiet < 4; quiet++)
        {
            game.Seconds(1.5f);
            if (!game.Get<PopupManager>().IsAnyPopupOpen()) continue;
            game.Press(Key.Escape);
            quiet = 0;
        }
    }
}
