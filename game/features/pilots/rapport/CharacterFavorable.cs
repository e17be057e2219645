namespace Tideward.Features.Pilots;

/// <summary>What a full cup leads to, the contract of those who sail together; and, on the player's birthday, a present.</summary>
public sealed class CharacterFavorable : Component
{
    private const int WontText = 10013263, CanText = 10013266, RefusalText = 10013265;
    private const int BirthdayBefore = 10013260, BirthdayAfter = 10013261;

    [Part] private Button ceremonyButton = null!, birthdayButton = null!;
    [Part] private Label vowEffectText = null!;

    public void Init(ProtoGirl pilot, GirlData row)
    {
        var isFull = pilot.GoodwillLevel >= DatasManager.DataUtils.GetMaxGoodwillLevel(pilot.Id);
        ceremonyButton.Node.Active = isFull;
        vowEffectText.Text = pilot.Wedding ? $"{row.AffectionAttribute}"
            : isFull ? DataTools.GetLanguageString(row.Marry > 0 ? CanText : WontText)
            : "";
        ceremonyButton.OnClick = _ =>
        {
            if (row.Marry < 1)
                UGUITools.ShowGeneralAlter($"<color=#D8402F>{row.Name}{DataTools.GetLanguageString(RefusalText)}");
            else
                throw new NotImplementedException("the contract of those who sail together");
        };

        var (today, birthday) = (DataCenter.Data.ServerLocalTime, DataCenter.Data.User.BirthDay);
        birthdayButton.Node.Active = pilot.ActiveBirth && pilot.BirthdayPresentGetYear < today.Year
            && (today.Month, today.Day) == (birthday.Month, birthday.Day);
        birthdayButton.OnClick = _ => TakePresent(pilot, row);
    }

    private void TakePresent(ProtoGirl pilot, GirlData row)
    {
        DataCenter.Data.protoView = [];
        ServerManager.GetBirthdayPresent(pilot.Id).successAction = _ =>
        {
            birthdayButton.Node.Active = false;
            Node.GetAbove<GirlInfo>()!.figure.Speak(VoiceInner._birthday);
            UICommonData.awardDesc =
                DataTools.GetLanguageString(BirthdayBefore) + row.Name + DataTools.GetLanguageString(BirthdayAfter);
            OLUIPage.ShowPage<AwardAlertPage>();
        };
    }
}
