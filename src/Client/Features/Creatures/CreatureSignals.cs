namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class MobuSyncSignal
{
    public string kavriAddress;
}

public class MobuEarnSignal;

public class MobuFilterSignal;

public class MobuTileSignal;

public class MobuListSignal;

public class MobuSortSignal
{
    public MobuSortMode sortMode;
}

public class MobuFilterBodyPartAddedSignal;

public class MobuFilterAddBodyPartSignal;

public class MobuFilterCheckStarterSignal;

public class MobuFilterCheckPersonalSignal;

public class MobuFilterClearSignal;

public class MobuFilterPureUpSignal;

public class MobuFilterPureDownSignal;

public class MobuFilterAddBodyPartBackSignal;
