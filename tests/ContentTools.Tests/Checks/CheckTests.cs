/*
 * Runs ContentCheck over the content that ContentFolders.Find locates, and fails on any mistake.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

public sealed class CheckTests
{
    [Fact]
    public void The_content_of_the_game_has_no_mistakes() => Assert.Empty(ContentCheck.Run(ContentFolders.Find()));
}
