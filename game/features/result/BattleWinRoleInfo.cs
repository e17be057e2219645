namespace Tideward.Features.Result;

/// <summary>One pilot's panel on the result page.</summary>
public sealed class BattleWinRoleInfo : Component
{
    private const int WholeContribution = 10000;

    [Part] private RawImageLoader roleicon = null!;
    [Part] private Image gradeImg = null!;
    [Part] private Label roleName = null!, rank = null!, gxd = null!;
    [Part] private ExperienceBar roleExp = null!;
    [Part] private EquipPreviewUI equipPreviewUI = null!;
    [Part] private Node mvp = null!, details = null!, up = null!;
    [Part] private Meter dealt = null!, taken = null!, healed = null!;

    /// <summary>The player's own record of the pilot, when this battle could teach her something.</summary>
    private ProtoGirl? learner;

    public void Fill(GirlCreation creation, int slot, PilotShares shares, OldData? oldData)
    {
        var storyGirl = DatasManager.TryGet1<StoryGirlData>(creation.storyGirlIndex);
        learner = storyGirl is null && oldData is not null ? DataCenter.Data.Girls.GetValueOrDefault(creation.girlID) : null;
        var (exp, level) = learner is null ? (0, creation.protoGirl.Level) : oldData!.GetExpAndLevel(creation.girlID);
        roleExp.Show(DatasManager.DataUtils.girlLevelExpTool.GetValueOrDefault(creation.girlID) ?? new([]), level, exp);

        roleName.Text = storyGirl is { GirlName.Length: > 0 } ? storyGirl.GirlName : creation.girlSkinData.SkinName;
        roleicon.AssetName = creation.girlSkinData.HeadIcon_square;
        gradeImg.Sprite = Game.Load<Sprite>($"ui_frame_{creation.girlData.GirlQualityType}");
        equipPreviewUI.Fill(creation);
        up.Active = learner is not null && (learner.Level, learner.Exp) != (level, exp)
            && (DataTools.IsRaisedByActivity(UpTypes.GirlExp) || Learning.IsCatchingUp(level, DataCenter.Data.User.Level));
        rank.SetNumber(slot + 1);
        gxd.SetNumber((int)MathF.Ceiling(shares.Damage[slot] * WholeContribution));
        mvp.Active = slot == shares.Mvp;
        ShowShare(dealt, shares.Damage[slot]);
        ShowShare(taken, shares.Hurt[slot]);
        ShowShare(healed, shares.Treat[slot]);
    }

    public void GainExperience()
    {
        if (learner is not null)
            roleExp.FillTo(learner.Level, learner.Exp);
    }

    public void DamageInfo(bool show) => details.Active = show;

    private static void ShowShare(Meter bar, float share)
    {
        bar.Value = share;
        bar.Node.Require<Label>("num").Text = $"{PilotShares.Percent(share)}%";
    }
}
