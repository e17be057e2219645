/*
 * Builds the messages for finding, adding, blocking and removing friends and for exchanging gifts.
 * A single player is named by a 64-bit id in I64_1, and a group by an array of such ids in
 * Int64_Array. Searches, recommendations, lists and friend details go through Fetch; calls that
 * change a relation or move a gift go through Request.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for friends, their requests and their gifts.</summary>
public static class FriendRequests
{
    extension(ServerManager)
    {
        public static Operation SearchFriend(long id) =>
            Fetch(new() { OpCode = OperationCode.SearchFriend, I64_1 = id });

        public static Operation RecommendFriend() =>
            Fetch(new() { OpCode = OperationCode.RecommendFriend });

        public static Operation RequestAddFriend(long id) =>
            Request(new() { OpCode = OperationCode.RequestAddFriend, I64_1 = id });

        public static Operation AgreeAddFriend(long id) =>
            Request(new() { OpCode = OperationCode.AgreeAddFriend, I64_1 = id });

        public static Operation RefuseAddFriend(long id) =>
            Request(new() { OpCode = OperationCode.RefuseAddFriend, I64_1 = id });

        public static Operation ShieldFriend(long id) =>
            Request(new() { OpCode = OperationCode.ShieldFriend, I64_1 = id });

        public static Operation UnShieldFriend(long id) =>
            Request(new() { OpCode = OperationCode.UnShieldFriend, I64_1 = id });

        // One message carries both the removal and the shield choice, so a caller need not follow
        // it with ShieldFriend to pass that choice on.
        public static Operation DeleteFriend(long id, bool shield) =>
            Request(new() { OpCode = OperationCode.DeleteFriend, I64_1 = id, Bool_1 = shield });

        public static Operation GiveFriendGift(long id) =>
            Request(new() { OpCode = OperationCode.GiveFriendGift, I64_1 = id });

        // Goes through Request despite its Get name, because it claims a gift instead of reading
        // data.
        public static Operation GetFriendGift(long id) =>
            Request(new() { OpCode = OperationCode.GetFriendGift, I64_1 = id });

        // The caller picks the ids, since the method sends the array it is given and gathers no
        // friends itself. GetAllFriendGift works the same way.
        public static Operation GiveAllFriendGift(long[] ids) =>
            Request(new() { OpCode = OperationCode.GiveAllFriendGift, Int64_Array = ids });

        public static Operation GetAllFriendGift(long[] ids) =>
            Request(new() { OpCode = OperationCode.GetAllFriendGift, Int64_Array = ids });

        public static Operation GetFriendList() =>
            Fetch(new() { OpCode = OperationCode.GetFriendList });

        public static Operation GetFriendRequestList() =>
            Fetch(new() { OpCode = OperationCode.GetFriendRequestList });

        public static Operation GetFriendShieldList() =>
            Fetch(new() { OpCode = OperationCode.GetFriendShieldList });

        public static Operation GetFriendInfo(long id) =>
            Fetch(new() { OpCode = OperationCode.GetFriendInfo, I64_1 = id });
    }
}
