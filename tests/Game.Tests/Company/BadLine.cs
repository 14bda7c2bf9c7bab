using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company;

/// <summary>A backend of which the answers to a merge of two accounts can get lost: it has done it, and nobody hears of it.</summary>
internal sealed class BadLine : IDisposable
{
    private BackendInMemory? _backend;

    public bool LosesAnswers { get; set; }

    public TestGame Start() => TestGame.Start(options =>
    {
        options.Island = "Base";
        options.Backend = (clock, own) => _backend ??= new(clock, own);
        options.Interceptor = request =>
            LosesAnswers && request.Url.EndsWith("/merge", StringComparison.Ordinal) && _backend!.Answer(request) != null
                ? OrderlyHttp.Unreachable : null;
    });

    public void Dispose() => _backend?.Dispose();
}
