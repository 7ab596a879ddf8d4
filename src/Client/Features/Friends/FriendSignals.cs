namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class FriendRequestAcceptSignal;

public class FriendRequestCancelSignal;

public class FriendBlockSignal;

public class FriendRemoveSignal;

public class FriendAddSignal
{
    public string userId;
}
