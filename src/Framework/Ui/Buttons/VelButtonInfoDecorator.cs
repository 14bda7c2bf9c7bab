using BrindleCove.Framework.Core.Behaviours;

namespace BrindleCove.Framework.Ui.Buttons;

/// <summary>Changes what buttons do, for all of them at once. It gets a copy, so that the templates stay as they are.</summary>
public class VelButtonInfoDecorator : IVelButtonInfo
{
    public IVelButtonInfo Info { get; private set; } = null!; // set by Decorate

    public List<BehaviourInfoBase> UnconditionalClickBehaviourInfos => Info.UnconditionalClickBehaviourInfos;
    public List<BehaviourInfoBase> MainClickBehaviourInfos => Info.MainClickBehaviourInfos;
    public Func<bool>? IsMainClickActive => Info.IsMainClickActive;

    public virtual void Decorate(IVelButtonInfo info) => Info = info;

    public IVelButtonInfo ApplyDecorator(IVelButtonInfo info)
    {
        Decorate(info);
        return this;
    }
}
