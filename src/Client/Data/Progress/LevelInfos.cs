using System.Globalization;

namespace Mobu;

/// <summary>A level of the player.</summary>
public sealed class ExpLevelInfo : IIdentifiable, IItemPackRef
{
    /// <summary>The experience at which the level starts.</summary>
    public int exp;
    public int level;
    public string reward;
    public bool enable;
    public bool highlight;

    public string Id => level.ToString(CultureInfo.InvariantCulture);

    public string ItemPackId => reward;
}

/// <summary>The levels, by rising experience.</summary>
public sealed class ExpLevelInfos : DataDict<ExpLevelInfo>
{
    private const int ExpOfNoLevel = 99999;

    public LevelProgress GetLevelProgress(int totalExp) =>
        new(totalExp, _items.FindLast(row => row.exp <= totalExp), _items.Find(row => row.exp > totalExp));

    public sealed record LevelProgress(int totalExp, ExpLevelInfo curLevelInfo, ExpLevelInfo nextLevelInfo)
    {
        public bool IsMaxlevel => nextLevelInfo == null;

        public int CurrentExp => totalExp - curLevelInfo.exp;

        public int LevelExp => (nextLevelInfo?.exp ?? ExpOfNoLevel) - curLevelInfo.exp;

        public float Progress => IsMaxlevel ? 1 : (float)CurrentExp / LevelExp;

        /// <summary>After the last level there is nothing left to reach.</summary>
        public string Text => IsMaxlevel ? totalExp.Format() : $"{CurrentExp.Format()}/{LevelExp.Format()}";
    }
}

/// <summary>A level of a creature.</summary>
public sealed class MobuLevelInfo : IIdentifiable
{
    public int mobuLevel;
    public int nextLevelMxp;
    public int totalMxp;
    public bool nextLevelAscension;

    public string Id => mobuLevel.ToString(CultureInfo.InvariantCulture);
}

public sealed class MobuLevelInfos : DataDict<MobuLevelInfo>;
