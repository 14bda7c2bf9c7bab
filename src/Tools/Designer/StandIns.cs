namespace BrindleCove.Tools.Designer;

internal static class StandIns
{
    /// <summary>At the desk, <typeparamref name="T"/> takes the place of a service of the game.</summary>
    public static void BindStandIn<TContract, T>(this Container container) where T : TContract =>
        container.BindInstead<TContract, T>().AsComponent().Single().Eager();
}
