namespace BrindleCove.Game.Common.Company;

/// <summary>How long to wait before the next try: longer and longer, so that nobody besieges a broken service.</summary>
internal sealed class GrowingPause
{
    private const float FirstSeconds = 5;
    private const float LongestSeconds = 300;

    private float _next = FirstSeconds;

    /// <summary>Seconds.</summary>
    public float Next()
    {
        var now = _next;
        _next = Math.Min(_next * 2, LongestSeconds);
        return now;
    }

    public void Reset() => _next = FirstSeconds;
}
