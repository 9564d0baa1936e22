// Tests run one after the other, as there is one world and one registry of assets for all.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
