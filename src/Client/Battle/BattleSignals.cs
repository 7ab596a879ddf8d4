namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class UseStickerSignal
{
    public string path;
}

public class DrawPileSignal
{
    public bool isPVE;
}

public class BanishPileSignal
{
    public bool isPVE;
}

public class MatchStartSignal
{
    public BattleGameInfo battleInfo;
}

public class MatchEndedSignal
{
    public BattleGameInfo battleInfo;
}

public class OpenHistoryViewSignal
{
    public bool isPVE;
}

public class SurrenderSignal
{
    public bool isPVE;
}

public class ReturnCardSignal;

public class ShareLiveViewSignal
{
    public bool isPVE;
}

/// <summary>A step on the way to who begins a battle.</summary>
public class TurnOrderSignal
{
    public string step;
    public object details;
}

public class OpponentInfoSignal
{
    public bool isPVE;
    public string fighterName;
}
