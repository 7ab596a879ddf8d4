using Xunit;

// The state of the engine is static.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
