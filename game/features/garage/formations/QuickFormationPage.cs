namespace Tideward.Features.Garage;

/// <summary>Forms the teams of a challenge without the hangar. Its opener sends them.</summary>
public sealed class QuickFormationPage : OLUIPage<QuickFormationUI>
{
    public QuickFormationPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/QuickFormationUI/QuickFormationsUI";

    public override void StepBack() => ui.back_Btn.Press();

    public override void StepOn() => ui.confirm_Btn.Press();
}

/// <summary>What a challenge asks of its teams.</summary>
public sealed class QuickFormationData : IPurpose
{
    public const byte maxFixedTeamCount = 4;

    private QuickFormationData() { }

    public int MaxTeamCount { get; private init; }

    /// <summary>Pilots of these professions may not come.</summary>
    public ProfessionType[] BanProfressionList { get; private init; } = [];

    /// <summary>Sends the teams, and calls its second argument once they are accepted.</summary>
    public Action<Dictionary<int, ProtoRoleBattleGroup>, Action> SendGroupAction { get; private init; } = null!;

    public static QuickFormationData Create(
        int teamCount,
        Action<Dictionary<int, ProtoRoleBattleGroup>, Action> action,
        IEnumerable<byte>? banProfressionList = null) => new()
        {
            MaxTeamCount = GetRightGirlGroupCount(teamCount),
            SendGroupAction = action,
            BanProfressionList = [.. (banProfressionList ?? []).Select(profession => (ProfessionType)profession)],
        };

    public static int GetRightGirlGroupCount(int count)
    {
        if (count > maxFixedTeamCount)
            Log.Error($"当前编队数:{count}, 高于最大可编队数{maxFixedTeamCount}, 高于最大编队数的队伍将被舍弃....");
        return Math.Min(count, maxFixedTeamCount);
    }
}
