using BrindleCove.Framework.Core.Behaviours;

namespace BrindleCove.Framework.Ui.Buttons;

/// <summary>The game's button. After its listeners it runs the behaviours of its <see cref="Info"/>, such as a click sound.</summary>
public class VelButton : Button
{
    [Inject] private List<VelButtonInfoDecorator> _infoDecorators = [];
    [Inject] private IUnifiedBehaviourModelGenerator _unifiedBehaviourModelGenerator = null!;
    [Inject] private IUnifiedBehaviourExecutor _unifiedBehaviourExecutor = null!;

    private IVelButtonInfo? _decoratedInfo;
    private List<BehaviourModelBase> _unconditionalClickBehaviourModels = [];
    private List<BehaviourModelBase> _mainClickBehaviourModels = [];
    private bool? _isMainClickActiveValue;

    public VelButtonInfo Info { get; set; } = new();

    /// <param name="isMainClickActive">Asked before each click whether it will do what the button is for.</param>
    public void Init(Func<bool>? isMainClickActive)
    {
        Info.IsMainClickActive = isMainClickActive;
        BuildBehaviours();
    }

    /// <summary>A press with the pointer is heard and felt, also where the button can't be used.</summary>
    public override void OnPointerClick(PointerEvent e)
    {
        _isMainClickActiveValue = _decoratedInfo?.IsMainClickActive?.Invoke();
        if (Interactable && !CanInteract) Object.GetAbove<ILateClicks>()?.Keep(this);
        base.OnPointerClick(e);
        RunBehaviours();
    }

    public override void OnSubmit()
    {
        var canInteract = CanInteract;
        _isMainClickActiveValue = _decoratedInfo?.IsMainClickActive?.Invoke();
        base.OnSubmit();
        if (canInteract) RunBehaviours();
    }

    protected override void OnStart()
    {
        base.OnStart();
        BuildBehaviours();
    }

    private void BuildBehaviours()
    {
        _decoratedInfo = Info.Clone();
        foreach (var decorator in _infoDecorators) _decoratedInfo = decorator.ApplyDecorator(_decoratedInfo);
        _unconditionalClickBehaviourModels = _unifiedBehaviourModelGenerator.Generate(_decoratedInfo.UnconditionalClickBehaviourInfos);
        _mainClickBehaviourModels = _unifiedBehaviourModelGenerator.Generate(_decoratedInfo.MainClickBehaviourInfos);
    }

    private void RunBehaviours()
    {
        _unifiedBehaviourExecutor.Execute(_unconditionalClickBehaviourModels);
        if (_isMainClickActiveValue == true) _unifiedBehaviourExecutor.Execute(_mainClickBehaviourModels);
    }
}
