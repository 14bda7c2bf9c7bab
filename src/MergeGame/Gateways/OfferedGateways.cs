/*
 * Declares contracts for popups, a cascade event and task progress; as they extend IGatewayModule,
 * GatewayService can register a module under them without any change.
 */
namespace BrindleCove.MergeGame.Gateways;

// For hosts and boards to come: nobody offers or asks for these yet.

public interface IPopupGateway : IGatewayModule
{
    void ShowPopup(string headerText, string innerText, string acceptButtonText, string cancelButtonText, Action onAcceptCallback,
        Action onCancelCallback);
    /// <summary>
    /// Here cancel comes before accept, the other way round than above; both are Actions, so
    /// swapped arguments still compile.
    /// </summary>
    void ShowPopup(Action callback, Action onCancelCallback, Action onAcceptCallback, string headerText, string innerText);
}

public interface ICascadeEventGateway : IGatewayModule
{
    void SendProgressForEvent(int evolveLevel, Vector3 tilePosition);
    bool IsCascadeEventActive();
    bool IsCheatEnabled();
}

public interface ITaskTraceGateway : IGatewayModule
{
    void DataInputForActiveTask(MiniGameTaskTypes taskType, string[] taskParameters);
}

public enum MiniGameTaskTypes
{
    TaskSpendXEnergy = 0,
    TaskCollectXDrink = 1,
    TaskDoXMerge = 2,
    TaskCompleteXQuestAtMiniGame = 3,
}
