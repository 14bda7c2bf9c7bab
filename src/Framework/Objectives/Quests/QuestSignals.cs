/*
 * Signal payloads that hand the refreshed quest or task object itself to whoever listens.
 */
namespace BrindleCove.Framework.Objectives.Quests;

public sealed record QuestRefreshedSignal(ActiveQuest Quest);

public sealed record TaskRefreshedSignal(ActiveTask Task);
