using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Program.State;

/// <summary>
/// Logs an error that was given to <see cref="App.Log(Exception, string)"/>, also by somebody who had caught it, and covers the game with a
/// way out of it. Those that follow meanwhile are left out.
/// </summary>
public sealed class GlobalExceptionHandler : IDisposable
{
    private readonly QuitHelper _quitHelper;

    [Inject] private readonly UserManager? _userManager = null;

    // From here on, so that errors in the start of other services are heard, too. Fields aren't filled yet by then.
    public GlobalExceptionHandler(QuitHelper quitHelper)
    {
        _quitHelper = quitHelper;
        App.LogMessage += HandleException;
    }

    public void Dispose() => App.LogMessage -= HandleException;

    private void HandleException(LogLine line)
    {
        if (line.Kind != LogKind.Exception || _quitHelper.IsQuitting || ExceptionPopup.IsFired) return;
        var stackTrace = line.Error?.ToString() ?? "";
        LogManager.sendLogFatalEvent(line.Text, extra: new Dictionary<string, object?> { ["stacktrace"] = stackTrace });

        if (Templates.Get<ExceptionPopup>(ExceptionPopup.TemplatePath)?.Create() is not { } popup) return;
        popup.SetError(line.Text, stackTrace);
        if (_userManager?.IsReady() == true && _userManager.GetUserType() != UserType.Player) popup.SetStaff();
    }
}
