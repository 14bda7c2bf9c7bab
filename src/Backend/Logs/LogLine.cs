namespace BrindleCove.Backend.Logs;

/// <param name="Day">From then on it is kept for two weeks.</param>
/// <param name="Text">The whole record.</param>
internal readonly record struct LogLine(string Day, string Text);
