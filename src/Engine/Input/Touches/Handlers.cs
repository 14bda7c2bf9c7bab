using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Touches;

/// <summary>Finds who wants an event and tells all its components. An error in one is logged and stops no other.</summary>
internal static class Handlers
{
    /// <summary>The nearest object from here upwards that has an enabled component of that kind.</summary>
    public static SceneObject? Owner<T>(SceneObject? from) where T : class
    {
        for (var place = from.IsAlive() ? from.Transform : null; place != null; place = place.Parent)
        {
            foreach (var component in place.Object.Components)
            {
                if (component is T && component.Enabled) return place.Object;
            }
        }

        return null;
    }

    public static void Tell<T, TArgument>(SceneObject target, TArgument argument, Action<T, TArgument> call) where T : class
    {
        if (target.IsAlive() && target.ActiveInHierarchy) TellHidden(target, argument, call);
    }

    /// <summary>The same, also if the object has been hidden.</summary>
    public static void TellHidden<T, TArgument>(SceneObject target, TArgument argument, Action<T, TArgument> call) where T : class
    {
        var world = GameLoop.Current.World;
        var components = world.BorrowList(); // a handler may add or end others
        target.GetAll(components);
        foreach (var component in components)
        {
            if (component is T handler && component.IsAlive() && component.Enabled) Call(handler, argument, call, target);
        }

        world.ReturnList(components);
    }

    private static void Call<T, TArgument>(T handler, TArgument argument, Action<T, TArgument> call, SceneObject target)
    {
        try
        {
            call(handler, argument);
        }
        catch (Exception error)
        {
            App.Log(error, $"{typeof(T).Name} on {target}");
        }
    }
}
