using System.Collections;

namespace BrindleCove.Tools.Cheats.Entries;

/// <summary>A field for a part of a key. The entry is written anew once nobody has typed for a moment.</summary>
internal sealed class KeySearch(BaseCheat cheat)
{
    /// <summary>Of the game: while its time stands still, nothing is written anew.</summary>
    private const float REFRESH_PERIOD = 0.5f;

    private string _currentInput = "";
    private float _remainingTime;
    private Routine? _resetViewRoutine;

    public void ShowField(Component routineHost) =>
        cheat.SetStringArgument("Key", _currentInput, input => OnInputChanged(input, routineHost));

    /// <summary>None as long as the field is empty.</summary>
    public IEnumerable<string> Find(IEnumerable<string> keys) =>
        _currentInput == "" ? [] : keys.Where(key => key.Contains(_currentInput, StringComparison.OrdinalIgnoreCase));

    private void OnInputChanged(string input, Component routineHost)
    {
        _currentInput = input;
        _remainingTime = REFRESH_PERIOD;
        if (_resetViewRoutine is not { IsRunning: true }) _resetViewRoutine = routineHost.StartRoutine(ResetViewRoutine());
    }

    private IEnumerator ResetViewRoutine()
    {
        yield return WaitForInput();
        cheat.ReprintView(cheat.Prepare);
    }

    private IEnumerator WaitForInput()
    {
        for (; _remainingTime > 0; _remainingTime -= Time.Delta) yield return null;
    }
}
