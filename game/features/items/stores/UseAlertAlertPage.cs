namespace Tideward.Features.Items;

/// <summary>Uses some of an item. Shown with a <see cref="ChosenItem"/>, or with the stack alone.</summary>
public sealed class UseAlertAlertPage : OLUIPage<UseAlertPageUI>
{
    public UseAlertAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "UseAlertUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();

    /// <summary>
    /// Uses the thing at once where she could only choose one. A key asks all the same, and so does what would be of little use now.
    /// </summary>
    public static IEnumerator<Wait> Use(ChosenItem choice)
    {
        if (choice is { Limit: 1, Reason: "" } && !IsAnsweringKey && DataTools.JudgeBackpackItemCanUse(choice.Item.Id))
            return UseAlertPageUI.UseOne(choice);
        ShowPage<UseAlertAlertPage>(choice);
        return Enumerable.Empty<Wait>().GetEnumerator();
    }
}

/// <summary>Clothes and scenes wait for the pilot to whom they belong.</summary>
public sealed class UseAlertPageUI : QuantityAlertUI
{
    private const int OwnerMissingText = 10011587, OutfitText = 10011588, OutfitAndSceneText = 10011589;
    private const int OutfitMissingText = 10011590, ModelMissingText = 10011591, SceneText = 10011592, TitleText = 10055002;

    public static IEnumerator<Wait> UseOne(ChosenItem choice) => Confirm(
        WhyNot(DatasManager.Get<ItemData>(choice.Item.Id)!), () => ServerManager.ItemUse(choice.Item.Id, 1), () => choice.Done?.Invoke(1));

    protected override HttpManager.Operation Send(int item, int count) => ServerManager.ItemUse(item, count);

    protected override string? Refusal() => WhyNot(Row);

    /// <summary>
    /// When nothing speaks against it, the award window gets the words for anything that it cannot show as goods.
    /// </summary>
    private static string? WhyNot(ItemData row)
    {
        var first = row.UsedGetPara.FirstOrDefault();
        switch (row.UsedGetType)
        {
            case UsedGetType.UnlockPilotSkin when DatasManager.Get<GirlSkinData>(first) is { } skin:
                if (!IsAboard(skin.GirlId))
                    return DataTools.GetLanguageString(OwnerMissingText);
                if (!Owns(skin))
                    Announce(row, OutfitText, skin.SkinName);
                break;
            case UsedGetType.UnlockPilotSkinAndBackground when DatasManager.Get<BackGroundData>(first) is { } scene:
                var outfit = DatasManager.Get<GirlSkinData>(scene.CgGirlSkinID);
                if ((scene.GirlID != 0 && !IsAboard(scene.GirlID)) || (outfit is not null && !IsAboard(outfit.GirlId)))
                    return DataTools.GetLanguageString(OwnerMissingText);
                if (outfit is not null && !Owns(outfit))
                    Announce(row, OutfitAndSceneText, outfit.SkinName, scene.BackGroundName);
                break;
            case UsedGetType.UnlockBackground when DatasManager.Get<BackGroundData>(first) is { } scene:
                if (scene.GirlID != 0 && !IsAboard(scene.GirlID))
                    return DataTools.GetLanguageString(ModelMissingText);
                if (scene.GirlID != 0 && DatasManager.TryGet1<GirlSkinData>(scene.CgGirlSkinID) is { } dress && !Owns(dress))
                    return DataTools.GetLanguageString(OutfitMissingText);
                if (!DataCenter.Data.protoCgs.ContainsKey(scene.ID))
                    Announce(row, SceneText, scene.BackGroundName);
                break;
            case UsedGetType.GetTitle when DatasManager.Get<BountyLevelData>(first) is { } title:
                Announce(row, TitleText, title.BoutyTitle);
                break;
        }

        return null;
    }

    private static bool IsAboard(int pilot) => DataCenter.Data.Girls.ContainsKey(pilot);

    private static bool Owns(GirlSkinData skin) => DataCenter.Data.Girls[skin.GirlId].Skins.Contains(skin.ID);

    private static void Announce(ItemData row, int text, params string[] names) =>
        UICommonData.awardDesc = DataTools.GetLanguageString(
            text, [UGUITools.GetQualityColorString(row.ItemQualityType), .. names]);
}
