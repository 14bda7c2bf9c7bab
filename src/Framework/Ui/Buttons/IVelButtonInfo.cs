using BrindleCove.Framework.Core.Behaviours;

namespace BrindleCove.Framework.Ui.Buttons;

/// <summary>What a button does beside calling its listeners.</summary>
public interface IVelButtonInfo
{
    /// <summary>On every click.</summary>
    List<BehaviourInfoBase> UnconditionalClickBehaviourInfos { get; }

    /// <summary>Only on clicks for which <see cref="IsMainClickActive"/> holds.</summary>
    List<BehaviourInfoBase> MainClickBehaviourInfos { get; }

    /// <summary>Whether this click will do what the button is for. Without it the main behaviours never run.</summary>
    Func<bool>? IsMainClickActive { get; }
}
