using Xunit;

// The state of the game is static.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
