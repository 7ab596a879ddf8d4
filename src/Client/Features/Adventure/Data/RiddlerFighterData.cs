using Engine;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>A riddle and how far the player is with it.</summary>
public class RiddlerFighterData
{
    public const int VALUE_NOT_SHOW = 0;
    public const int VALUE_SHOW = 1;
    public const int VALUE_COMPLETED = 2;

    /// <summary>Its place on the panel.</summary>
    public int Index;

    /// <summary>The status that reveals it.</summary>
    public string code;
    public string i2l_title_key;
    public string i2l_message_key;
    public int value = VALUE_NOT_SHOW;

    // The panel adds what it shows.
    public string Title;
    public string Message;
    public RiddlerStatus Riddler;
    public Sprite Icon;

    public bool IsLocked => value == VALUE_NOT_SHOW;
}
