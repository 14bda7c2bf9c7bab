/*
 * Holds two lists of click behaviours and an optional condition, and can copy itself.
 */
using BrindleCove.Framework.Core.Behaviours;

namespace BrindleCove.Framework.Ui.Buttons;

/// <inheritdoc cref="IVelButtonInfo"/>
public sealed class VelButtonInfo : IVelButtonInfo
{
    public List<BehaviourInfoBase> UnconditionalClickBehaviourInfos { get; set; } = [];
    public List<BehaviourInfoBase> MainClickBehaviourInfos { get; set; } = [];
    public Func<bool>? IsMainClickActive { get; set; }

    /// <summary>
    /// Clones the entries as well as the lists, so changes there don't reach the source; the
    /// condition is the same delegate in both.
    /// </summary>
    public VelButtonInfo Clone() => new()
    {
        UnconditionalClickBehaviourInfos = [.. UnconditionalClickBehaviourInfos.Select(info => info.Clone())],
        MainClickBehaviourInfos = [.. MainClickBehaviourInfos.Select(info => info.Clone())],
        IsMainClickActive = IsMainClickActive,
    };
}
