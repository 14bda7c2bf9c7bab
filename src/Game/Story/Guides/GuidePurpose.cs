namespace BrindleCove.Game.Story.Guides;

/// <summary>Why the player is led somewhere. Once that has come true, nothing points there any more.</summary>
public sealed class GuidePurpose
{
    private Func<bool>? _isMet;
    private bool _isNamed;

    public bool IsMet => _isMet?.Invoke() == true;

    /// <param name="isMet">There is enough, or it is done. What is so from the beginning ends nothing.</param>
    /// <param name="lead">Begins a guide.</param>
    public void Lead(Func<bool> isMet, Action lead)
    {
        var isNamed = _isNamed;
        _isNamed = true;
        try
        {
            lead();
        }
        finally
        {
            _isNamed = isNamed;
        }

        _isMet = isMet() ? null : isMet;
    }

    /// <summary>The player is led elsewhere, and nobody says yet what for.</summary>
    public void Change()
    {
        if (!_isNamed) Forget();
    }

    public void Forget() => _isMet = null;
}
