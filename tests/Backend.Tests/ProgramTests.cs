/*
 * Runs the built backend as a child process and checks what it prints, the status it ends with and
 * what it leaves in the store. Run is for commands that end by themselves: it starts one, reads
 * its output and waits for it. Start hands over the running process, for the test that has to talk
 * to a server and then stop it. Where a test also holds a TestBackend, it works on the same folder
 * as the commands, so that a command's effect shows in the answers to that player's requests.
 */
using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace BrindleCove.Backend.Tests;

/// <summary>The program of whoever looks after a backend, beside one that runs.</summary>
public sealed class ProgramTests : IDisposable
{
    /// <summary>
    /// The path of the very assembly that the tests are compiled against, so that the commands run
    /// the same build.
    /// </summary>
    private static readonly string Assembly = typeof(BackendApplication).Assembly.Location;

    private readonly TestFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public async Task Letters_are_read_and_answered()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("abc");
        player.Do("POST", player.Me + "/questions", new { text = "Where is the mill?", facts = new Dictionary<string, string>() });
        var (_, letters) = await Run("--Letters", "open");
        Assert.Contains("Where is the mill?", letters, StringComparison.Ordinal);
        // The listing begins with the letter's id, so its first word is what --Letter needs. Only
        // one question was asked, hence the first letter is the right one.
        Assert.Equal((0, "They find it under \"Answers\"."), await Run("--Letter", letters.Split(' ')[0], "--Text", "Behind the hill."));
        Assert.Equal((0, "No letter waits for an answer."), await Run("--Letters", "open"));
        Assert.Equal("Behind the hill.", player.Get(player.Me + "/questions").Data["questions"]![0]!["answer"]!.GetValue<string>());
    }

    [Fact]
    public async Task Players_are_given_goods_and_shut_out()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("abc");
        // Keeps the number before the dot and puts another ending behind it, so the command has to
        // find the player by the number.
        var id = player.Id.Split('.')[0] + ".brindlecove";
        // Three processes run at once on one store. WhenAll returns the answers in the order of
        // the tasks, not of their ends, so they can be compared with a fixed list.
        var answers = await Task.WhenAll(
            Run("--Give", id, "--Goods", "2:2:50,2:3:25", "--Text", "Sorry for the storm"),
            Run("--Give", "100001.brindlecove", "--Goods", "2:2:50"),
            Run("--Give", id));
        Assert.Equal(
            [(0, "Their game will show it in a quiet moment."), (1, "There is no such player."), (1, "A gift needs --Goods")], answers);
        // One message, not more: the two refused commands have left nothing here.
        var gift = Assert.Single(player.Get(player.Me + "/messages").Data.AsArray())!.ToJsonString();
        Assert.Contains("Sorry for the storm", gift, StringComparison.Ordinal);

        Assert.Equal((0, "Their game hears of it with its next call."), await Run("--Player", id, "--State", "banned"));
        Assert.NotEqual(200, player.Get(player.Me + "/messages").Status);
        Assert.Equal((0, "Their game hears of it with its next start."), await Run("--Player", id, "--State", "active"));
    }

    [Fact]
    public async Task It_serves_until_it_is_told_to_end()
    {
        if (OperatingSystem.IsWindows()) return; // there, only a terminal can tell it
        // Port 0 lets the system choose a free port, so the real address has to be read from what
        // the server prints.
        using var server = Start("--Address", "127.0.0.1:0");
        try
        {
            // Waits until the server has printed its first line, which begins with its address and
            // a comma. The request below therefore doesn't come too early.
            var address = (await server.StandardOutput.ReadLineAsync())!.Split(',')[0];
            using var http = new HttpClient();
            using var question = new HttpRequestMessage(HttpMethod.Head, address + "/health");
            using var answer = await http.SendAsync(question);
            Assert.Equal(HttpStatusCode.OK, answer.StatusCode);

            var (status, refusal) = await Run("--Address", new Uri(address).Authority);
            Assert.Equal(1, status);
            Assert.StartsWith($"The backend can't start at {new Uri(address).Authority}: ", refusal, StringComparison.Ordinal);

            // Without an option, kill sends SIGTERM, which a program may handle. The status 0
            // below shows that the server ended in an orderly way and wasn't cut off.
            using var end = Process.Start("kill", server.Id.ToString(CultureInfo.InvariantCulture));
            await server.WaitForExitAsync();
            Assert.Equal(0, server.ExitCode);
        }
        finally
        {
            server.Kill(); // does nothing to one that has ended
        }
    }

    /// <summary>As when it runs on behind a terminal that was closed.</summary>
    [Fact]
    public async Task It_answers_also_if_nothing_can_be_written_about_it()
    {
        if (!OperatingSystem.IsLinux()) return; // elsewhere nothing is always full
        int port;
        // Finds a free port and gives it back before the backend starts. It can't be read from the
        // output as above, since nothing of that arrives.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            port = ((IPEndPoint)free.LocalEndpoint).Port;
        }
        // With exec, dotnet takes the place of the shell, so HasExited and Kill below concern the
        // backend itself. Writes to /dev/full fail as on a full disk, and 2>&1 sends the errors
        // there too.
        var program = $"exec dotnet '{Assembly}' --StoreFolder '{_folder.Path}' --Address 127.0.0.1:{port} > /dev/full 2>&1";
        using var server = Process.Start("sh", ["-c", program]);
        try
        {
            using var http = new HttpClient();
            HttpResponseMessage? answer = null;
            // Also ends when the process has ended, so a backend that fails at its start gives a
            // null answer and a failed test instead of an endless loop.
            while (answer == null && !server.HasExited)
            {
                try
                {
                    answer = await http.GetAsync($"http://127.0.0.1:{port}/apps/brindlecove/settings");
                }
                catch (HttpRequestException)
                {
                    await Task.Delay(50); // it isn't up yet
                }
            }
            Assert.Equal(HttpStatusCode.Unauthorized, answer?.StatusCode);
        }
        finally
        {
            server.Kill();
            // Kill doesn't wait. The process should have let go of the store before Dispose gets
            // to the folder.
            await server.WaitForExitAsync();
        }
    }

    /// <summary>All that it says, and its status.</summary>
    private async Task<(int Status, string Words)> Run(params string[] arguments)
    {
        using var program = Start(arguments);
        // Both streams are read at the same time: if one were read to its end first, a program
        // that fills the pipe of the other would wait forever. Output comes before errors in the
        // result.
        var words = await Task.WhenAll(program.StandardOutput.ReadToEndAsync(), program.StandardError.ReadToEndAsync());
        await program.WaitForExitAsync();
        return (program.ExitCode, string.Concat(words).TrimEnd());
    }

    private Process Start(params string[] arguments) => Process.Start(
        new ProcessStartInfo("dotnet", [Assembly, "--StoreFolder", _folder.Path, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
}
