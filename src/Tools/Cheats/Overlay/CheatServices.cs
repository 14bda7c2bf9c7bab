using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>Gives an entry the services of the game as it is now: entries outlive the main scene.</summary>
internal static class CheatServices
{
    /// <summary>Every entry can be filled: of all that they ask, the season starts last.</summary>
    public static bool IsIslandThere =>
        Contexts.Of(SceneNames.Main) is var main && main != Contexts.Project && main.Resolve<MapInfoManager>().IsReady()
            && main.Resolve<StoryQuestManager>().IsReady() && main.Resolve<GoldPassManager>().ServiceState.IsTerminalState();

    /// <summary>Until the island stands, with what lasts as long as the program: that is all that some ask for.</summary>
    /// <returns>False: the entry needs the island.</returns>
    public static bool TryFill(BaseCheat cheat)
    {
        var container = IsIslandThere ? Contexts.Of(SceneNames.Main) : Contexts.Project;
        try
        {
            container.Inject(cheat);
            return true;
        }
        catch (InvalidOperationException) when (container == Contexts.Project)
        {
            return false;
        }
    }

    /// <summary>Else what the entry no longer writes would stay, and what it writes wouldn't come in the order of today.</summary>
    public static void PrepareAnew(this BaseCheat cheat)
    {
        cheat.ResetArgumentDictionary();
        cheat.Prepare();
    }

    /// <summary>Says what went wrong. Who has only mistyped something plays on.</summary>
    public static void ApplyOrTell(this BaseCheat cheat, PopupManager popupManager)
    {
        try
        {
            popupManager.DoOrTell(cheat.ApplyCheat);
        }
        catch (Exception error)
        {
            popupManager.Tell(error);
            throw;
        }
    }

    /// <summary>Shows what an entry has done. It may have been pinned, and the window closed already.</summary>
    public static void CloseCheats(this PopupManager popupManager)
    {
        if (popupManager.GetActivePopup<CheatPopup>() is { IsClosing: false } cheats) popupManager.Hide(cheats);
    }

    /// <summary>Says what was mistyped, or can't be done on the title. All else is for the game to deal with.</summary>
    public static void DoOrTell(this PopupManager popupManager, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error) when (error is ArgumentException or FormatException)
        {
            popupManager.Tell(error);
            App.Log(LogKind.Error, error.ToString());
        }
        catch (InvalidOperationException error) when (LacksIsland(error))
        {
            popupManager.Tell(new InvalidOperationException("Needs the island: click \"Play\" first", error));
            App.Log(LogKind.Error, error.ToString());
        }
    }

    /// <summary>The island has been made behind the title, but what opens there doesn't find its services yet.</summary>
    private static bool LacksIsland(InvalidOperationException error) =>
        Scenes.IsLoaded(SceneNames.Preloader) && error.Source == typeof(Container).Assembly.GetName().Name;

    private static void Tell(this PopupManager popupManager, Exception error) =>
        popupManager.Show(new ConfirmationPopupData("Cheat Error", error.Message, [], "Ok", () => { }));
}
