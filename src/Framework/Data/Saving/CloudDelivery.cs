using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Sync;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>Brings the save of somebody who doesn't play just now from this device to a cloud that has none of theirs.</summary>
public static class CloudDelivery
{
    /// <param name="client">Logged in as them.</param>
    /// <param name="done">False: it has to be tried again.</param>
    public static void Run(WispCoreClient client, Action<bool> done) => new DataProvider(client).getDataAsync(documents =>
    {
        var syncers = WispDataConstants.dataSyncKeywords.Select(keyword => new DataSyncer(keyword, client)).ToList();
        var known = syncers.ToDictionary(syncer => syncer.Keyword,
            syncer => CloudDataStorage.ReadRecord(syncer, documents));
        var copies = new SaveCopies(client.appuid);
        if (CloudDataStorage.InfoOf(known).IsOfSave) done(true);
        else if (copies.ReadFiles() is { } save && !copies.IsAnyUnread) Send(client, syncers, save, done);
        else done(!copies.IsAnyUnread);
    }, _ => done(false));

    private static void Send(WispCoreClient client, List<DataSyncer> syncers, PelkoDataModel save, Action<bool> done)
    {
        var isComplete = true;
        client.startBatch();
        foreach (var syncer in syncers) syncer.PersistAsync(save.GetData(syncer.Keyword), null, _ => isComplete = false);
        client.sendBatchAsync(() => done(isComplete), _ => done(false));
    }
}
