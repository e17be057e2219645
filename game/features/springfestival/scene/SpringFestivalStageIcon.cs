using Tideward.Features.Chapters;
using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

/// <summary>A stage of the floor, hanging under its eaves.</summary>
public sealed class SpringFestivalStageIcon : Component
{
    private const int NextText = 10034003;
    private const int BossClosedText = 12866, ClosedText = 12817;
    private const string VariantTexts = "春节活动降低关卡难度百分比说明文本";

    /// <summary>How far the fan reaches to the side and down, and how far apart its stages hang.</summary>
    private static readonly Vector2 Reach = new(195, 102), TopReach = new(212, 148);
    private const float Angle = 45, FinalStageOffset = 24;

    /// <summary>By kind: a stage of the floor, an extra one, a boss.</summary>
    private static readonly Color[] Rings = [Color.FromHex(0x6B6486), Palette.Tide, Color.FromHex(0x8E3A5E)];
    private static readonly Color Won = Palette.Buoy, Next = Palette.Coral, Plate = Color.FromHex(0x16102A);

    [Part(".")] private Box box = null!;
    [Part] public Button button = null!;
    [Part] private Image ring = null!, plate = null!, picture = null!;
    [Part] private Node lockImage = null!, clearImage = null!, target = null!, propertyGameObject = null!, lampHolderGameObject = null!;
    [Part] private Node thread = null!;
    [Part] private Label propertyText = null!, stageName = null!;
    [Part] private Image[] lamps = [];
    [Part] private Node buffs = null!;

    /// <summary>What the icon says and does. A tap on an open one is left to the page.</summary>
    /// <param name="place">Counted from 0 among <paramref name="count"/> that hang in the fan; the last boss hangs above them.</param>
    /// <param name="isNext">The first on its floor that the player has not won.</param>
    public void Refresh(TowerStage shown, int place, int count, bool isNext, Action<SpringFestivalStageIcon> chosen)
    {
        var (progress, floor) = (DataCenter.Data.protoTowerStage!, shown.Floor);
        var (isOpen, isWon) = (progress.IsOpen(floor, shown.Stage.ID), progress.IsWon(floor, shown.Stage.ID));
        lockImage.Active = !isOpen;
        clearImage.Active = isWon;
        target.Active = isNext;
        ring.Color = isWon ? Won : isNext ? Next : Rings[shown.HasProperty ? 2 : shown.IsExtra ? 1 : 0];
        plate.Color = isNext ? Next : Plate;
        stageName.Text = isNext && !shown.HasProperty ? GetLanguageString(NextText) : shown.Stage.Name.Split('・')[^1];
        picture.Sprite = FaceOf(shown);
        picture.Color = isOpen ? Color.White : Color.FromHex(0x3A3458);

        propertyGameObject.Active = shown.Boss is not null;
        if (shown.Boss is { } boss)
            propertyText.Text = GetSystemDatas<string>(VariantTexts)[progress.FinalBossStageExpandInfo[boss.StageId]];
        lampHolderGameObject.Active = shown.IsFinal;
        foreach (var (index, lamp) in lamps.Index())
            lamp.Color = index >= lamps.Length - count ? Next : Rings[0];
        ShowProperties(shown);
        Place(shown, place, count);
        button.OnClick = isOpen ? _ => chosen(this) : _ => ShowLocked(shown.IsFinal);
    }

    /// <summary>
    /// The monster that the battle is about. The battle lists a boss first, and the one that carries the clock's hand last.
    /// </summary>
    private static Sprite? FaceOf(TowerStage shown)
    {
        var monsters = EnemyPreviewUI.MonstersOf(DatasManager.Get<BattleData>(shown.Stage.BattleID[0]));
        var monster = shown.Floor.IsTop() ? monsters.FirstOrDefault() : monsters.LastOrDefault();
        return DatasManager.TryGet1<MonsterModelData>(monster?.ModelID ?? 0) is { preview.Length: > 0 } model
            ? Game.Load<Sprite>($"thumb_{model.preview}")
            : null;
    }

    private static void ShowLocked(bool isFinal)
    {
        var most = FestivalTower.SpringFestivalChallengeTimes;
        UGUITools.Tell(isFinal
            ? GetLanguageString(BossClosedText, $"{most - DataCenter.Data.protoTowerStage!.KillFinalBossNumToday}/{most}")
            : GetLanguageString(ClosedText));
    }

    /// <summary>The badges of today's properties. They are there once the page has asked for them.</summary>
    private void ShowProperties(TowerStage shown)
    {
        var today = shown.HasProperty ? shown.Properties : [];
        foreach (var (index, badge) in buffs.Children.Index())
        {
            badge.Active = index < today.Count;
            if (badge.Active)
                badge.Require<Image>("Icon").Sprite = Game.Load<Sprite>(today[index].Icon);
        }
    }

    private void Place(TowerStage shown, int place, int count)
    {
        var reach = shown.Floor.IsTop() ? TopReach : Reach;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Angle * (place - ((count - 1) / 2f))));
        box.At = shown.IsFinal ? new Vector2(0, -FinalStageOffset) : new Vector2(sin, -cos) * reach;
        thread.Active = !shown.Floor.IsTop();
    }
}
