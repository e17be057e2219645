namespace Tideward.Data;

/// <summary>The challenges left in the critical point event, and the state of its prize board.</summary>
public sealed class CriticalPointBasicData
{
    public List<int> RewardIndexList = [];
    public bool IsHaveFreeResetTimes;
    public int ChallengeTimes;

    /// <summary>In seconds since 1970, unlike other moments; 0 when no refresh is pending.</summary>
    public long ChallengeRefreshTime;
    public int LuckyValue;
    public JackpotID JackpotType;
    public int RewardPoolFreeResetTimes;
    public int RewardPoolGoldResetTimes;
    public int CurrJackpotDrawTimes;
}
