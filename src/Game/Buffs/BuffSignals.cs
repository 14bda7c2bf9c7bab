/*
 * BuffManager fires these once its active list is up to date.
 */
namespace BrindleCove.Game.Buffs;

public sealed record BuffAddedSignal(BuffInfo BuffInfo);

public sealed record BuffRemovedSignal(BuffInfo BuffInfo);
