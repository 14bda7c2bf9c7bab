namespace BrindleCove.MergeGame.Gateways;

/// <summary>What comes out of generators, and what it costs.</summary>
public interface IMergeGeneratorGateway : IGatewayModule
{
    /// <summary>Asked before a generator button makes a thing.</summary>
    bool IsGeneratorAbleToGenerate(int generatorId);

    /// <summary>Told after it has made one.</summary>
    void GeneratorUsed(int generatorId);

    /// <summary>The definition to make; -1 leaves the choice to the generator's own weights.</summary>
    int TryGetGeneratedItemKey(int generatorId);
}

/// <summary>Cells that the host keeps shut.</summary>
public interface ILockedMergeItemGateway : IGatewayModule
{
    bool IsPositionLocked(int x, int y);

    /// <summary>Which of the lock's pictures is shown there.</summary>
    int GetLockedPositionVisualChildIndex(int x, int y);
    string GetLockedPositionText(int x, int y);
}

/// <summary>Things of which nobody who is idle is shown a pair. Whoever holds one still sees its twins glow.</summary>
public interface IMergeHintGateway : IGatewayModule
{
    List<int> GetHintIgnoredDefinitionList();
}

/// <summary>
/// Told of what happens on the board. What was removed or used up has gone from the storage, too, so it can be paid for at once. What was
/// made or moved may be handed there only afterwards.
/// </summary>
public interface IMergeBoardTriggerGateway : IGatewayModule
{
    /// <summary>One of its kind was taken, wherever it lay: for an order, or by the board's makers.</summary>
    void OnMergeItemRemovedForRequest(Transform cellTransform, int definitionId, Sprite? sprite);

    /// <summary>What lay in that cell was taken: the player has sold it, or the board's makers have cleared the cell.</summary>
    void OnMergeItemRemoved(Transform cellTransform, int definitionId, Sprite? sprite);

    /// <summary>A thing was used up; what it gives is paid here.</summary>
    void OnConsumableMergeItemConsumed(Transform cellTransform, int definitionId, Sprite? sprite);

    /// <summary>By a generator, by hand or by a merge.</summary>
    void OnMergeItemCreated(int definitionId);

    /// <summary>A thing that flew in has arrived.</summary>
    void OnMergeLandedOnPosition(Transform cellTransform, int definitionId);

    /// <summary>
    /// A thing was let go, in its old cell or another, or has left it; or the board was laid out, or its makers have opened every crate.
    /// </summary>
    void OnMergeItemMoved();

    /// <summary>For boards to come: this one only tells what a merge has made.</summary>
    void OnMergeItemMerged();
}

/// <summary>Energy and gifts of the host.</summary>
public interface IExchangeGateway : IGatewayModule
{
    void GiveReward(string rewardType, int subType, int value, Vector3 position, bool isQuestCompleted, bool isDrinkReward,
        bool isChainReward)
    { }

    /// <summary>A negative amount takes.</summary>
    void GiveEnergy(int amount, int reasonId);
    int GetCurrencyCount(string type);
    bool SpendCurrency(string type, int subType, int value, int reasonId) => true;
    void ResetSpecialEventTokens() { }
}

/// <summary>The host's own panels.</summary>
public interface IPanelGateway : IGatewayModule
{
    /// <param name="panelType">The panel's name.</param>
    /// <param name="callback">Hears how energy was obtained: 0 bought, 1 by a film.</param>
    /// <param name="closeCallback">The panel has closed.</param>
    void ShowPanel(string panelType, Action<int>? callback, Action? closeCallback) { }
    void HidePanel(string panelType) { }
    void HideAllPanels() { }
    Transform? ReturnTransformInPanelHierarchy(string panelType, string childName) => null;
    void ShowMergeChainInfoPanel(string selectedItemName, string selectedItemDescription, Action deleteCallback) { }
}
