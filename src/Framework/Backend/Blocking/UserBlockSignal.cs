using System.Globalization;

namespace BrindleCove.Framework.Backend.Blocking;

/// <summary>The player has silenced somebody, or lets them speak again.</summary>
/// <param name="Status">True when they are blocked from now on.</param>
public sealed record UserBlockSignal(int UserId, bool Status, string AppId)
{
    public string UserIdString { get; } = UserId.ToString(CultureInfo.InvariantCulture);

    /// <summary>As the backend names them.</summary>
    public string UserIdStringWithAppUID { get; } = string.Create(CultureInfo.InvariantCulture, $"{UserId}.{AppId}");
}
