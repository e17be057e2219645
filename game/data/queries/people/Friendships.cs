namespace Tideward.Data;

/// <summary>Questions about the people whom the player knows.</summary>
public static class Friendships
{
    extension(DataTools)
    {
        /// <summary>One present per friend and server day.</summary>
        public static bool CheckFriendGiveGiftTime(ProtoFriend friend)
        {
            var given = DataCenter.Data.UtcTimeToServerTime(DataTools.UTCFromUnixTimestamp(friend.GiveGiftTime));
            return given.Date < DataCenter.Data.ServerLocalTime.Date;
        }
    }
}
