namespace BrindleCove.Framework.Ui.Loading;

/// <summary>The shared panel over everything while the game waits for something.</summary>
public sealed class LoadingPanel : Component
{
    public static bool IsLoadingActive => throw new NotImplementedException();

    public static void Show() => throw new NotImplementedException();
    public static void Hide() => throw new NotImplementedException();
}
