// The framework has statics that belong to the process, so these tests can't run side by side.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
