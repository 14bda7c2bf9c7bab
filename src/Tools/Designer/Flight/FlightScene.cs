/*
 * Builds the flight test in code: a beach to press on, a coin as goal, and a board with the
 * controls. It also fills the properties that TestBezierTweenManager and FlightBoard leave to the
 * scene; they are null until then, so each has to be set before FlightBoard.OnStart runs.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Flight;

/// <summary>Rewards on their way to a counter, without an island or a save.</summary>
public static class FlightScene
{
    public const string Name = "FlightTest";

    internal static void Build(SceneBuilder b)
    {
        var canvas = b.New<Canvas>(SceneNames.MainCanvas);
        var beach = b.New<Image>("Beach", canvas.Transform).Sized(3072, 1728).At(Align.LowerCenter);
        beach.Sprite = Pictures.FindScene("season-high-summer");
        // Sits on the picture, which gives it a surface to be pressed.
        var manager = beach.Object.Add<TestBezierTweenManager>();
        manager.Target = b.Icon(canvas, "coin", 84).CenteredAt(Align.UpperRight, -420, -70).Named("FlightTarget").RectTransform;
        // Makes the coin draggable; the manager asks for its position anew with each flight.
        manager.Target.Object.Add<FlightTarget>();

        var desk = canvas.Object.Add<FlightBoard>();
        desk.Manager = manager;
        var board = b.Board(canvas, 650, 1024).At(Align.UpperLeft, 28, -28);
        desk.Numbers = b.ScrollList(board, 580, 772, spacing: 4).At(Align.UpperLeft, 36, -106);
        desk.RewardToggle = b.Checkbox(board).At(Align.LowerLeft, 40, 44).Named("TestRewardTween");
        b.Label(board, TextStyle.Body.Aligned(Align.MiddleLeft).OneLine, "Whole reward", 230, 50).At(Align.LowerLeft, 116, 50);
        desk.CountField = FlightBoard.AddField(
            b, b.Group(board, "Count").Sized(200, 90).At(Align.LowerRight, -50, 36), nameof(manager.tweenCount), 200, limit: 2);
        // Same order as Kinds, since FlightBoard.Choose looks the kind up by its index.
        desk.Kinds = b.LongDropdown(board, 560, 60, [.. TestBezierTweenManager.Kinds.Select(kind => kind.Kind.Name)])
            .At(Align.UpperLeft, 40, -38).Named("Kinds").Flat();
        var glass = b.Glass(canvas, 1000, 60).At(Align.LowerRight, -60, 40);
        desk.HelpText = b.Label(glass, TextStyle.OnGlass, "", 960, 50).At(Align.MiddleCenter);
        desk.CloseButton = b.CloseButton<VelButton>(canvas, 76).CenteredAt(Align.UpperRight, -64, -60).Named("CloseFlightButton");
        // Needed by the first Choose, which puts its sample in here.
        manager.Icons = b.Group(canvas, "Icons").Filling();
        b.New<RectTransform>(SceneNames.PopupContainer, canvas.Transform).Filling();
    }
}

/// <summary>Goes wherever it is dragged.</summary>
public sealed class FlightTarget : Component, IDrag
{
    /// <summary>
    /// Adds the pointer's step instead of jumping to the pointer, so the coin stays where it was
    /// gripped; its depth doesn't change.
    /// </summary>
    public void OnDrag(PointerEvent e) => Transform.Position += new Vector3(e.Delta, 0);
}
