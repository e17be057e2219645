namespace Tideward.Features.Pilots;

/// <summary>What a full cup leads to: the contract of those who sail together, and a present on the player's birthday.</summary>
public sealed class CharacterFavorable : Component
{
    private const int WontText = 10013263, CanText = 10013266, RefusalText = 10013265;
    private const int VowText = 10013264, AgainText = 10012482, NoDressText = 10013262;

    [Part] private Button ceremonyButton = null!, birthdayButton = null!;
    [Part] private Label vowEffectText = null!;

    /// <summary>It is the player's birthday, and there is something on the table.</summary>
    public static bool HasPresent(ProtoGirl pilot)
    {
        var today = DataCenter.Data.ServerLocalTime;
        return pilot.ActiveBirth && pilot.BirthdayPresentGetYear < today.Year
            && Birthdays.IsToday(DataCenter.Data.User.BirthDay, today);
    }

    public void Init(ProtoGirl pilot, GirlData row)
    {
        var isFull = pilot.GoodwillLevel >= DatasManager.DataUtils.GetMaxGoodwillLevel(pilot.Id);
        ceremonyButton.Node.Active = isFull;
        vowEffectText.Text = pilot.Wedding ? BonusOf(row)
            : isFull ? DataTools.GetLanguageString(row.Marry > 0 ? CanText : WontText)
            : "";
        ceremonyButton.Node.Require<Label>("Text").TextId = pilot.Wedding ? AgainText : VowText;
        ceremonyButton.OnClick = _ => Vow(pilot, row);

        birthdayButton.Node.Active = HasPresent(pilot);
        birthdayButton.OnClick = _ => TakePresent(pilot, row);
    }

    private static string BonusOf(GirlData row) => string.Join("  ", row.AffectionAttribute.propertys.Select(bonus =>
        $"{Array.Find(DatasManager.Gets<PropertyData>(), any => any.Name == bonus.Key)?.UiDesc} +{bonus.Value * 100:0.00}%"));

    /// <summary>A pilot who has already signed needs nothing, and just sees the ceremony again.</summary>
    private static void Vow(ProtoGirl pilot, GirlData row)
    {
        if (pilot.Wedding)
            Sign();
        else if (row.Marry < 1)
            UGUITools.Tell($"<color=signal>{row.Name}{DataTools.GetLanguageString(RefusalText)}");
        else if (row.WeddingDress != 0)
            Offer();
        else
            UGUITools.Ask(NoDressText, Offer);

        void Offer()
        {
            var ring = DataTools.GetSystemDatas<int>("契约戒指");
            OLUIPage.ShowPage<CharactorFavorableUseItemPage>(
                new CharactorFavorableUseItemPage.InitData(ring[0], ring[1], Sign, DataTools.GetLanguageString(VowText)));
        }

        void Sign() => ServerManager.GirlWedding(pilot.Id).successAction =
            _ => OLUIPage.ShowPage<VowPage>(new VowPage.Ceremony(row, pilot.Wedding));
    }

    private void TakePresent(ProtoGirl pilot, GirlData row) => ServerManager.GetBirthdayPresent(pilot.Id).successAction = _ =>
    {
        birthdayButton.Node.Active = false;
        OLUIPage.ShowPage<BirthdayPage>(new BirthdayPage.Present(row, DataCenter.Data.protoView));
    };
}
