using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>
/// Fills the disk with files in the game's own data folder, to see what the game does without room. It stops at a limit, which a disk with
/// more room never feels: whoever wants to see a full one lets the game keep its data on a small one.
/// </summary>
public sealed class CheatDiskFill : BaseCheat
{
    private const string BlockSize = "Block Size KB";
    private const string FilePrefix = "disk_fill_";
    private const int KiloByte = 1024;
    private const long MostInFile = 1L << 28;
    private const long MostInBlock = 1L << 24;

    [Inject] private readonly TooltipComponent _topTooltip = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    public CheatDiskFill() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "storage";

    /// <summary>In bytes, with all that earlier tries have left.</summary>
    public long Limit { get; set; } = 1L << 30;

    private static IEnumerable<string> Leftovers =>
        Directory.Exists(Files.DataFolder) ? Directory.EnumerateFiles(Files.DataFolder, FilePrefix + "*") : [];

    public override void Prepare()
    {
        this.SetIntArgument(BlockSize, KiloByte);
        this.SetButtonArgument("Clear Disk Fill", () =>
        {
            foreach (var file in Leftovers.ToList()) File.Delete(file);
        });
        this.SetInfo("Allocated Block Count", DiskUtils.AllocatedBlockCount());
        this.SetButtonArgument("Deallocate Block", () => DiskUtils.FreeBlock());
        this.SetButtonArgument("Fill Disk Until Exception", FillUntilException);
        this.SetButtonArgument("Sync Data", () => _dataManager.SyncData(false));
    }

    public override void ApplyCheat() => Fill();

    private void FillUntilException()
    {
        try
        {
            Fill();
            _topTooltip.AnimateShow($"Stopped at {Limit >> 20} MB", 1);
        }
        catch (IOException error)
        {
            _topTooltip.AnimateShow("Disk is full! Catched exception" + error, 1);
        }
    }

    private void Fill()
    {
        var size = (this.GetIntArgument(BlockSize) is > 0 and var kiloBytes ? kiloBytes : 1) * (long)KiloByte;
        var block = new byte[Math.Min(size, MostInBlock)];
        var left = Limit - Leftovers.Sum(file => new FileInfo(file).Length);
        for (var number = 0; left > 0; number++)
        {
            using var file = new FileStream(Path.Combine(Files.DataFolder, FilePrefix + number), FileMode.Append);
            for (; file.Length < MostInFile && left > 0; left -= block.Length) file.Write(block, 0, (int)Math.Min(left, block.Length));
        }
    }
}
