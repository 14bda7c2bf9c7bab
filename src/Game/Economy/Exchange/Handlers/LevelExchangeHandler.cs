/*
 * Raises or lowers the player's level through the level manager, which holds the number; the
 * sub-type plays no part. A rollback sets the remembered level directly.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

public sealed class LevelExchangeHandler : BaseExchangeHandler
{
    [Inject] private readonly LevelManager _levelManager = null!;

    public override int Type => ExchangeType.Level;

    public override bool IsReady() => _levelManager.IsReady();

    public override bool IsValid(ExchangeData exchange, int reasonId, int reasonItemId) => true;

    public override int GetValue(int subType) => _levelManager.GetLevel();

    public override int SetValue(ExchangeData exchange, int reasonId, int reasonItemId)
    {
        _levelManager.SetLevel(_levelManager.GetLevel() + exchange.Value);
        // Read again after setting, so the log gets the level that the manager really holds.
        return _levelManager.GetLevel();
    }

    public override void Restore(int subType, int holding) => _levelManager.SetLevel(holding);

    public override int GetDiffType(int subType) => DiffConstants.Level;
}
