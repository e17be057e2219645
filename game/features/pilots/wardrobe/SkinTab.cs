/*
 * Lists a pilot's outfits and keeps apart what she wears, in her record, from what is only tried
 * on, in skinId. Show fills the list and starts from the worn outfit; a tap runs Choose, which
 * moves skinId and lets TryOn redraw the figure, the button and the list. Only PutOn changes what
 * she wears, by way of the server, and the file is refreshed after its answer.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Pilots;

/// <summary>The pilot's clothes. A tap tries an outfit on, and outfits in the stores can be given to her.</summary>
public sealed class SkinTab : PilotTab
{
    private const int EmptyHangerText = 10010925, InStoresText = 10010927, AskText = 10011600;
    private const int WornText = 10023123;
    private const int FewestHangers = 3;

    [Part] private LoopList skins = null!;
    [Part] private Button btn_SelectSkin = null!;

    private ProtoGirl pilot = null!;
    private int skinId;

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        this.pilot = pilot;
        skinId = pilot.CurrentSKinId;
        // Null stands for an empty hanger. One outfit is followed by two nulls to make three; from
        // three outfits on, none is added.
        List<GirlSkinData?> hangers =
            [.. DatasManager.Gets<GirlSkinData>().Where(skin => skin.GirlId == pilot.Id && !skin.IsHide).OrderBy(skin => skin.ID)];
        while (hangers.Count < FewestHangers)
            hangers.Add(null);
        skins.data = hangers.Select(skin => new Hanger(skin)).ToList();
        TryOn();
    }

    public override void StepOn() => btn_SelectSkin.Press();

    protected override void OnCreate()
    {
        skins.DataChangeCallback = (cell, hanger) => Show(cell, ((Hanger)hanger).Skin);
        btn_SelectSkin.OnClick = _ => PutOn(skinId);
    }

    /// <summary>The item in the stores that would give the pilot this skin; 0 if there is none.</summary>
    private static int JudgeItemUse(int skin) => DataCenter.Data.Items.Values
        .Where(item => item.Num > 0 && DatasManager.TryGet1<ItemData>(item.Id) is { UsedGetPara: [var gift, ..] } row
            && (row.UsedGetType == UsedGetType.UnlockPilotSkin ? gift == skin
                : row.UsedGetType == UsedGetType.UnlockPilotSkinAndBackground
                    && DatasManager.TryGet1<BackGroundData>(gift)?.CgGirlSkinID == skin))
        .Select(item => item.Id).FirstOrDefault();

    private void Show(Node cell, GirlSkinData? skin)
    {
        var isOwned = pilot.Skins.Contains(skin?.ID ?? 0);
        cell.Name = $"Skin{skin?.ID}";
        cell.Find("have")!.Active = skin is not null;
        cell.Find("empty")!.Active = skin is null;
        var button = cell.Get<Button>()!;
        button.Selected = skin is not null && skin.ID == skinId;
        button.OnClick = _ => Choose(skin, isOwned);
        // Everything above is set for an empty hanger too, since its tap has to answer with a
        // message and its cell must not look selected.
        if (skin is null)
            return;
        cell.Require<Image>("have/Window/icon").Sprite = Game.Load<Sprite>(skin.HeadIcon_square);
        cell.Require<Label>("have/skinNameTxt").Text = skin.SkinName;
        // The first case that fits wins: worn, then owned, which needs no text, then waiting in
        // the stores, and last the way to get it.
        cell.Require<Label>("have/Getway").Text = skin.ID == pilot.CurrentSKinId ? GetLanguageString(WornText)
            : isOwned ? ""
            : JudgeItemUse(skin.ID) > 0 ? GetLanguageString(InStoresText)
            : skin.Access;
    }

    private void Choose(GirlSkinData? skin, bool isOwned)
    {
        if (skin is null)
        {
            Tell(EmptyHangerText);
            return;
        }

        skinId = skin.ID;
        TryOn();
        // Trying on is free for any outfit; the question comes only if she doesn't own it and an
        // item in the stores would give it. Once the item is used, she puts the outfit on at once.
        if (!isOwned && JudgeItemUse(skin.ID) is > 0 and var item)
            UGUITools.Ask(AskText, () => ServerManager.ItemUse(item, 1, "").successAction = _ => PutOn(skin.ID));
    }

    private void PutOn(int skin) => ServerManager.ChangeGirlSkin(pilot.Id, skin).successAction = _ => File.SwitchRefresh();

    private void TryOn()
    {
        if (DatasManager.Get<GirlSkinData>(skinId) is { } skin)
            File.figure.Show(skin, 0);
        // Only an outfit that she owns and isn't wearing can be put on. The list is refreshed so
        // that the selection follows skinId.
        btn_SelectSkin.Interactable = pilot.Skins.Contains(skinId) && skinId != pilot.CurrentSKinId;
        skins.Refresh();
    }

    /// <summary>
    /// Wraps the outfit so that an empty hanger is still an object which the list's callback can
    /// cast and read.
    /// </summary>
    private sealed record Hanger(GirlSkinData? Skin);
}
