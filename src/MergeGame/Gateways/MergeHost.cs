namespace BrindleCove.MergeGame.Gateways;

/// <summary>
/// The gateways as the board asks for them; it fails where there is none. <see cref="Exchange"/> and <see cref="Panels"/> are only asked by
/// the board's own energy and screen, which a host may do without.
/// </summary>
internal static class MergeHost
{
    public static IStorageGateway Storage => Find<IStorageGateway>();
    public static ITimerGateway Timers => Find<ITimerGateway>();
    public static ISpriteGateway Sprites => Find<ISpriteGateway>();
    public static ISoundGateway Sounds => Find<ISoundGateway>();
    public static IResourcesGateway Resources => Find<IResourcesGateway>();
    public static IPrefabGateway Templates => Find<IPrefabGateway>();
    public static IExchangeGateway Exchange => Find<IExchangeGateway>();
    public static IPanelGateway Panels => Find<IPanelGateway>();
    public static ILocalizationGateway Texts => Find<ILocalizationGateway>();
    public static ILogGateway Log => Find<ILogGateway>();
    public static ILockedMergeItemGateway Locks => Find<ILockedMergeItemGateway>();
    public static IDefinitionGateway Definitions => Find<IDefinitionGateway>();
    public static IConfigurableGateway Configuration => Find<IConfigurableGateway>();
    public static IMergeGeneratorGateway Generators => Find<IMergeGeneratorGateway>();
    public static IMergeHintGateway Hints => Find<IMergeHintGateway>();
    public static IMergeBoardTriggerGateway Triggers => Find<IMergeBoardTriggerGateway>();

    /// <summary>It goes on, but nobody here waits for it. When the whole game ends, the host may be gone before the board.</summary>
    public static void LetGoOfTimer(string groupName, string keyName)
    {
        if (GatewayService.IsManagerActive()) GatewayService.Instance.GetModule<ITimerGateway>()?.UnbindTimer(groupName, keyName);
    }

    private static T Find<T>() where T : class, IGatewayModule =>
        GatewayService.Instance.GetModule<T>() ?? throw new InvalidOperationException($"The host has registered no {typeof(T).Name}");
}
