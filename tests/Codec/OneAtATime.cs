using Xunit;

// The change events of the model are static.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
