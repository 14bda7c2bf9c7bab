using System.Globalization;

namespace BrindleCove.Desktop;

/// <summary>
/// Sees to it that no end of the game stays unexplained. A fault that nobody caught is written down, and told at once if it happened on the
/// thread of the window. Any other sudden end, such as an abort or a power cut, is told at the next start: a file lies in the data folder
/// as long as a game runs there.
/// </summary>
public sealed class FaultWatch : IDisposable
{
    private readonly string _folder;
    private readonly Action<string> _tell;
    private readonly int _windowThread;
    private readonly FaultWords _words = new(CultureInfo.CurrentUICulture);
    private bool _isTold;
    private bool _owesLastEnd;

    private FaultWatch(string folder, Action<string> tell, int windowThread) =>
        (_folder, _tell, _windowThread) = (folder, tell, windowThread);

    private string Mark => Path.Combine(_folder, Files.MarkFile);
    private string LogFolder => Path.Combine(_folder, FileLogger.Folder);
    private string Log => Path.Combine(LogFolder, "crash.log");

    /// <summary>To be called once the data folder is claimed.</summary>
    /// <param name="dataFolder">Where the saves are.</param>
    /// <param name="tell">Shows a text and waits for an answer.</param>
    /// <param name="windowThread">Only this one may do so.</param>
    public static FaultWatch Begin(string dataFolder, Action<string> tell, int windowThread)
    {
        var watch = new FaultWatch(dataFolder, tell, windowThread);
        if (File.Exists(watch.Mark)) watch.NoteLastEnd();
        watch.SetMark();
        AppDomain.CurrentDomain.UnhandledException += watch.OnFault;
        return watch;
    }

    /// <summary>Tells of a sudden end of the last game. That waits for an answer, so the first picture should stand by then.</summary>
    public void TellLastEnd()
    {
        if (!_owesLastEnd) return;
        _owesLastEnd = false;
        RemoveMark();
        Tell(_words.LastTime);
        SetMark();
    }

    /// <summary>The game has ended as it should.</summary>
    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= OnFault;
        RemoveMark();
    }

    private static string Now => DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) + " UTC";

    private void SetMark()
    {
        try
        {
            File.WriteAllText(Mark, Now);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Terminal.Complain($"A sudden end won't be noticed: {error.Message}"); // the game itself tells of a full disk
        }
    }

    /// <summary>Comes before all that takes long, such as a message: whoever kills the game meanwhile needn't hear of it.</summary>
    private void RemoveMark()
    {
        try
        {
            File.Delete(Mark);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Terminal.Complain($"The next start will tell of a sudden end: {error.Message}");
        }
    }

    private void NoteLastEnd()
    {
        _owesLastEnd = true;
        var start = "a time that nobody can read";
        try
        {
            start = File.ReadAllText(Mark);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Terminal.Complain(error.Message); // another program has it open, and no game waits for that
        }

        Write($"The game that began at {start} didn't end by itself.");
    }

    internal void OnFault(object sender, UnhandledExceptionEventArgs fault)
    {
        Write($"Brindle Cove {App.Version} on {System.Runtime.InteropServices.RuntimeInformation.OSDescription}\n{fault.ExceptionObject}");

        if (_isTold) return;

        // Only the thread of the window may open another one. Else the next start tells it.
        if (Environment.CurrentManagedThreadId != _windowThread)
        {
            if (!File.Exists(Mark)) SetMark(); // it is missing while the last end is told
            return;
        }

        _isTold = true;
        RemoveMark();
        Tell(_words.JustNow);
    }

    private void Tell(string what) => _tell($"{what}\n\n{Log}");

    private void Write(string what)
    {
        try
        {
            Directory.CreateDirectory(LogFolder);
            File.AppendAllText(Log, $"{Now}  {what}\n\n");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Terminal.Complain(what); // a full disk may be the very reason
        }
    }
}
