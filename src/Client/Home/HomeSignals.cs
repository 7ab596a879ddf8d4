namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class UserRegisterSignal
{
    public string userId;
    public FluxActions.Type method;

    public UserRegisterSignal(string userId, FluxActions.Type method)
    {
        this.userId = userId;
        this.method = method;
    }
}

public class UserLogoutSignal
{
    public string userId;
}

public class AccountLinkSignal;

public class UserLevelUpSignal
{
    public int oldLevel;
    public int newLevel;
}

public class CraftingLevelUpSignal
{
    public int oldLevel;
    public int newLevel;
}

public class OpenTOSSignal;

/// <summary>Midnight has passed, and what the new day brings has been loaded.</summary>
public class DayStartSignal;

public class HomeButtonMobuClick;

public class ForaringRewardClaimSignal;

public class AfkRewardSignal;

public class RankAchieveSignal;
