using Core;

/// <summary>A row with a name and a description in the player's language, and with what its tooltip shows beside it.</summary>
public abstract class TooltipRefInfo
{
    /// <summary>The place of the name among the localised texts; -1 for none.</summary>
    public int liName = -1;
    public int liDesc = -1;
    public HashSetList<string> refOtherCards = [];
    public HashSetList<string> refToolCards = [];
    public HashSetList<string> refTooltips = [];
    public HashSetList<string> refStatuses = [];
}
