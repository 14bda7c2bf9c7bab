/*
 * Ties each controller type to one template path. BoardTemplates registers its builders under
 * PathOf and CreateAnimationController asks the host for the same path, so both sides agree. The
 * new view hangs below the element's Body and is initialised before it is returned.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Looks;

/// <summary>Makes the view of a thing below its element.</summary>
public static class AnimationFactory
{
    /// <summary>
    /// PathOf throws KeyNotFoundException for a type that has no entry, so a new controller needs
    /// one here besides its AddView in BoardTemplates.
    /// </summary>
    private static readonly Dictionary<Type, string> Paths = new()
    {
        [typeof(NormalAnimatonController)] = "Animations/Normal/AnimationNormal",
        [typeof(GeneratorAnimationController)] = "Animations/Generator/AnimationGenerator",
        [typeof(CombinerAnimationController)] = "Animations/Combiner/AnimationCombiner",
        [typeof(ConsumableAnimatonController)] = "Animations/Consumable/AnimationConsumable",
        [typeof(LockedAnimatonController)] = "Animations/Locked/AnimationLocked",
        [typeof(TimedAnimatonController)] = "Animations/Timed/AnimationTimed",
    };

    /// <summary>Where the host keeps the template of that kind, below the board's folder.</summary>
    public static string PathOf<T>() where T : Component, ITileAnimationController => Paths[typeof(T)];

    public static T CreateAnimationController<T>(TileElement element, TileAnimationModel model)
        where T : Component, ITileAnimationController
    {
        var controller = MergeHost.Templates.InstantiatePrefab<T>(PathOf<T>(), Vector3.Zero, element.Body);
        controller.Init(element, model);
        return controller;
    }
}
