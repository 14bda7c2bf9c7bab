/*
 * Builds the scene in which one character is seen from five sides, with lists to choose characters
 * and clips from. Build installs the managers, lays out the canvas and hands the places, lists and
 * buttons to a PeopleDesk, which does the rest once it starts. The installer binds the game's own
 * character managers, but movement and map data go to classes that do nothing.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.People;

/// <summary>Everybody from all sides, and all that they can do, without an island or a save.</summary>
public static class AnimationTestScene
{
    public const string Name = "AnimationTest";

    private const float FigureHeight = 440;
    /// <summary>
    /// Depth of the feet below the upper edge. A place is 440 high and its top is at 440 - 690 =
    /// -250, so its lower edge is at -690.
    /// </summary>
    private const float Ground = 690;

    /// <summary>The sides that are drawn; the other three are mirrored.</summary>
    private static readonly (string Name, CharacterFacing Facing)[] Sides =
    [
        ("front", CharacterFacing.Down), ("front-left", CharacterFacing.LeftDown), ("left", CharacterFacing.Left),
        ("back-left", CharacterFacing.LeftUp),
        ("back", CharacterFacing.Up),
    ];

    internal static void Build(SceneBuilder b)
    {
        Installer.Install<AnimationTestInstaller>(b.Container);
        b.New<AnimationTestSceneLoader>(nameof(AnimationTestSceneLoader));
        var canvas = b.New<Canvas>(SceneNames.MainCanvas);
        // Its sand is below, and they stand on it
        var beach = b.New<Image>("Beach", canvas.Transform).Sized(3072, 1728).At(Align.LowerCenter);
        beach.Sprite = Pictures.FindScene("season-high-summer");

        // The desk uses its buttons in OnStart and its places and lists soon after, so all of them
        // have to be set by the end of Build.
        var desk = canvas.Object.Add<PeopleDesk>();
        for (var i = 0; i < Sides.Length; i++)
        {
            var (name, facing) = Sides[i];
            // The middles are at 450, 762, 1074, 1386 and 1698. With a width of 310 that leaves 2
            // between neighbours, so a sixth side would need another spacing.
            var x = 450 + (i * 312);
            var place = b.Group(canvas, name).Sized(310, FigureHeight).At(Align.UpperLeft, x - 155, FigureHeight - Ground);
            // The order of Sides is the order from left to right. The desk gets the heading as a
            // rotation, not the facing itself.
            desk.Sides.Add((place, facing.ToRotation()));
            b.Label(b.Glass(canvas, 150, 42).CenteredAt(Align.UpperLeft, x, -Ground - 34), TextStyle.OnGlass, name, 146, 38)
                .At(Align.MiddleCenter);
        }

        desk.People = b.ScrollList(b.Board(canvas, 224, 1020).At(Align.UpperLeft, 28, -28), 190, 976, spacing: 8).At(Align.MiddleCenter);
        var board = b.Board(canvas, 1594, 226).At(Align.UpperLeft, 298, -826);
        desk.Clips = b.ScrollList(board, 1300, 176, spacing: 10).At(Align.MiddleLeft, 26, 0);
        desk.StopButton = b.Button(board, ButtonColor.Wood, "=Stop", 208, 80).At(Align.MiddleRight, -28, 0).Named("StopButton");
        desk.CloseButton = b.CloseButton<VelButton>(canvas, 76).CenteredAt(Align.UpperRight, -64, -60).Named("ClosePeopleButton");
        MistakeList.AddTo(b, canvas).At(Align.UpperLeft, 298, -28);
        b.New<RectTransform>(SceneNames.PopupContainer, canvas.Transform).Filling();
    }
}

internal sealed class AnimationTestInstaller : Installer
{
    public override void InstallBindings()
    {
        Bind<CharacterInfoManager>();
        Bind<CharacterFigureManager>();
        Bind<CharacterManager>();
        Bind<CharacterItemManager>();
        Bind<CharacterAnimationManager>();
        Bind<CharacterInteractionManager>();
        Bind<AnimationTestCharacterMoveManager>();
        Bind<AnimationTestMapPlacementDataManager>();
        Bind<AnimationTestManager>();
    }

    /// <summary>
    /// Bound also by their interfaces, so game code that asks for ICharacterMoveManager or
    /// IMapPlacementDataManager gets the idle ones. Two bindings for the same interface would
    /// clash.
    /// </summary>
    private void Bind<T>() => Container.BindSelfAndInterfaces<T>().AsComponent().Single().Eager();
}
