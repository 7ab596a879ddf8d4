/*
 * Gives the shapes in which messages of the push service are read. The type of a message tells
 * which record its payload holds, and the payload stays raw JSON until a reader turns it into one
 * of the nested classes. Field names are the names in the JSON, so renaming a field changes what
 * is read.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>
/// The text on the wire is the name of the constant itself through nameof, so renaming one changes
/// the type that it matches.
/// </summary>
public static class PushRelayMessageTypes
{
    public const string presence = nameof(presence);
    public const string pull_data = nameof(pull_data);
    public const string push_data = nameof(push_data);
    public const string challenged = nameof(challenged);
    public const string friend_requested = nameof(friend_requested);
    public const string friend_accepted = nameof(friend_accepted);
    public const string unfriended = nameof(unfriended);
    public const string mobu_transferred = nameof(mobu_transferred);
    public const string mission_update = nameof(mission_update);
}

/// <summary>A message of the push service, and what its kinds carry.</summary>
public class PushRelayMessage
{
    public string type;

    /// <summary>The record of its type.</summary>
    public JObject payload;

    /// <summary>Something changed about the player's data.</summary>
    public class PushData
    {
        /// <summary>What happened.</summary>
        public string context;
        public string showType;
        /// <summary>
        /// The same record that replies of the game API carry, so its All method reads it here too,
        /// with both places counted.
        /// </summary>
        public UserDataChanges userData;

        /// <summary>The record of its context, in either place.</summary>
        public JObject data;
        public JObject payload;

        /// <summary>
        /// The texts differ in case: "nothing" is written out in lower case, while the other two
        /// follow their names, "Toast" and "Popup".
        /// </summary>
        public static class ShowType
        {
            public const string Nothing = "nothing";
            public const string Toast = nameof(Toast);
            public const string Popup = nameof(Popup);
        }
    }

    /// <summary>The player's data must be loaded again.</summary>
    public class PullData
    {
        /// <summary>
        /// Starts as an empty list, so a message without types gives no entries instead of null.
        /// </summary>
        public List<string> types = [];
    }

    /// <summary>A creature gained experience.</summary>
    public class XPData
    {
        public int mobuID;
        public int level;
        public int nextLevel;
        public long timestamp;
        public int requestedXP;
        public int gainedXP;
        public string status;
        public Metadata metadata = new();

        /// <summary>
        /// Looks for either word anywhere in the status, with case: "MaxLevel" counts, "maxlevel"
        /// doesn't. A missing status counts as not at the maximum.
        /// </summary>
        public bool isMax => status?.Contains("Over", StringComparison.Ordinal) == true || status?.Contains("Max", StringComparison.Ordinal) == true;

        public class Metadata
        {
            public string battleID;
            public string potionID;
            public int quantity;
        }
    }

    public class MobuTransferred
    {
        public long mobu_id;

        /// <summary>The wallet of the new owner.</summary>
        public string owner_address;
    }

    /// <summary>
    /// The texts start empty instead of null, so a record that lacks one can still be compared with
    /// the TYPE constants.
    /// </summary>
    public class MobuDelegation
    {
        public const string TYPE_DELEGATED = "delegated";
        public const string TYPE_REVOKED = "revoked";
        public const string TYPE_EXPIRED = "expired";

        public string type = "";
        public long mobuID;
        public string delegator = "";
        public string delegatee = "";
    }

    public class MobuEvolution
    {
        public const string TYPE_EVOLVED = "mobu_evolved";
        public const string TYPE_DEVOLVED = "mobu_devolved";

        /// <summary>
        /// Holds one of the two constants above, or null if the message names none.
        /// </summary>
        public string type;
        public long mobuID;
    }

    public class ChangeNameData
    {
        public string name;
    }

    public class BlessingData
    {
        public string blessingID;
        public int stack;
    }
}
