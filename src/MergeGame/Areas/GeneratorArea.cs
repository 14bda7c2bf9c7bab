using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Panels;

namespace BrindleCove.MergeGame.Areas;

/// <summary>The button that brings things to the board, held or tapped. For boards whose host has no screen of its own.</summary>
public sealed class GeneratorArea : BaseView, ITutorialSubscriber
{
    private const int GeneratorId = 2;
    private const string StorePanel = "BuyEnergyPanel";

    /// <summary>Seconds in which the basket stirs, and before it does.</summary>
    private const float _scaleSpeed = 0.5f, _waitTime = 1;

    private Transform generateButtonTransform = null!; // made in OnStart

    // Set by the template.
    public MiniBaseButton GeneratorButton { get; set; } = null!;
    public MiniBaseButton StoreButton { get; set; } = null!;
    public Transform GeneratorBasket { get; set; } = null!;

    public void GenerateNewTile()
    {
        if (!TileMap.Instance.IsLoaded()) return;
        generateButtonTransform.Position =
            TileMap.Instance.Camera.ScreenToWorld(new(GeneratorButton.Transform.Position.X, GeneratorButton.Transform.Position.Y));
        if (TileMap.Instance.DrawFromGenerator(GeneratorId, generateButtonTransform) == DrawResult.Drawn)
            BoardSounds.Play(BoardSounds.Generator);
        else App.Log(LogKind.Warning, "Can't generate (Need energy or board filled)");
    }

    /// <summary>Only now can it be held: during the lesson one tap brings one thing.</summary>
    public void OnTutorialComplete() => GeneratorButton.OnHoldCallback = GenerateNewTile;

    protected override void OnCreate() => MergeGameTutorialManager.Instance.AddDelegate(this);

    protected override void OnStart()
    {
        generateButtonTransform = new SceneObject("GeneratorSource").Transform;
        GeneratorButton.Clicked.Add(GenerateNewTile);
        StoreButton.Clicked.Add(() => MergeHost.Panels.ShowPanel(StorePanel, null, null));
        StoreButton.setText(MergeHost.Texts.GetLocalizedString("GeneratorArea.StoreButtonText"));
        GeneratorBasket.Punch(new(0.1f), _scaleSpeed, 2, 0.5f).After(_waitTime).Repeat(-1, LoopKind.Yoyo);
    }

    protected override void OnDestroy()
    {
        if (MergeGameTutorialManager.IsManagerActive()) MergeGameTutorialManager.Instance.RemoveDelegate(this);
        if (generateButtonTransform.IsAlive()) generateButtonTransform.Object.Destroy();
    }
}
