// The framework has statics that belong to the process, so its tests can't run side by side.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
