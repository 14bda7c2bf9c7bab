namespace BrindleCove.Game.Map.Navigation;

/// <summary>The one of the main scene.</summary>
public sealed class MainNavigationManager : NavigationManager;
