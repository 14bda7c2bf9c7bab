/*
 * Runs one patch's routine in a started game whose snapshot requests are answered here with the
 * status of the case. A 200 must lead to the success callback and a 403 must not, after one
 * request either way.
 */
using BrindleCove.Framework.Data.Patches.Versions.V1;

namespace BrindleCove.Framework.Tests.Data.Patches;

public sealed class SnapshotPatchTests
{
    [Theory]
    [InlineData(200, true)]
    [InlineData(403, false)]
    public void The_patch_succeeds_once_the_backend_has_its_copy(int status, bool succeeds)
    {
        using var game = new StartedFramework(install: container => container.BindSelf<VersionPatch_1_32_2>().AsObject()).UntilReady();
        var patch = game.Get<VersionPatch_1_32_2>();
        var asked = 0;
        game.Interceptor = request =>
        {
            if (!request.Url.EndsWith("/snapshot", StringComparison.Ordinal)) return null;
            asked++;
            return new(HttpEnd.Finished, status, "", "{}"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });
        };

        var isPatched = false;
        var routine = game.Get<BrindleCove.Framework.Data.DataManager>().StartRoutine(patch.UpdateRoutine(() => isPatched = true));
        // The wait is for the routine's end, since after a 403 the callback that sets isPatched
        // doesn't come.
        game.Game.RunUntil(() => !routine.IsRunning, 60);
        Assert.Equal((1, succeeds), (asked, isPatched));
    }
}
