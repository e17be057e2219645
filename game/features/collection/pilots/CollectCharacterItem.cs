/*
 * Draws a pilot's stamp for the album sheets and for the suit entries. `RefreshGirlInfo` sets its
 * look from the pilot's row and from whether she was collected, and allows a tap only if she was.
 * `Stamp` animates the postmark afterwards, and relies on that refresh having switched `geted`.
 */
namespace Tideward.Features.Collection;

/// <summary>A pilot's stamp: in colour and postmarked once she has reported, before that a shadow.</summary>
public sealed class CollectCharacterItem : Component
{
    private const int UnknownText = 10070310;
    private const float SlamSeconds = 0.25f, SlamScale = 2.2f;
    private const int StampSound = 100330000;

    private static readonly Color Shadow = new(0.1f, 0.09f, 0.07f, 0.62f), Blank = Color.FromHex(0xBBAC8E);
    private static readonly Color Paper = Color.White, OldPaper = Color.FromHex(0xE9DEC4);

    /// <summary>N, R, SR, SSR, none, UR.</summary>
    private static readonly Color[] Grounds =
        [Palette.QualityN, Palette.QualityR, Palette.QualitySR, Palette.QualitySSR, Palette.QualityN, Palette.QualityUR];

    [Part(".")] public Button button = null!;

    [Part(".")] private Image paper = null!;
    [Part] private Node geted = null!, notGet = null!, rays = null!;
    [Part] private Image getedIcon = null!, ground = null!;
    [Part] private Label nameTxt = null!, englishName = null!, number = null!;

    /// <param name="girlId">Whose stamp it is.</param>
    /// <param name="place">The pilot's number in the book; 0 shows none.</param>
    public void RefreshGirlInfo(int girlId, int place = 0)
    {
        // An id without a row leaves the stamp as it was before the call.
        if (DatasManager.TryGet1<GirlData>(girlId) is not { } row)
        {
            Log.Error($"角色Id为{girlId}的角色数据不存在!");
            return;
        }

        var collected = DataTools.JudgeGirlCollect(girlId);
        geted.Active = rays.Active = button.Interactable = collected;
        notGet.Active = !collected;
        paper.Color = collected ? Paper : OldPaper;
        // The quality is the index into `Grounds`, so the order there must follow the enum: 3
        // takes the SSR colour.
        ground.Color = collected ? Grounds[(int)row.GirlQualityType] : Blank;
        getedIcon.Sprite = Game.Load<Sprite>(DatasManager.Get<GirlSkinData>(row.BasicSkin)!.HeadIcon_square);
        getedIcon.Color = collected ? Color.White : Shadow;
        nameTxt.Text = collected ? row.Name : DataTools.GetLanguageString(UnknownText);
        englishName.Text = collected ? row.EnglishName : "";
        number.Text = place == 0 ? "" : $"No.{place}";
    }

    /// <summary>The postmark comes down.</summary>
    public void Stamp(float delay)
    {
        // Without a visible postmark there is nothing to bring down, and no sound is played.
        if (!geted.Active)
            return;
        // Scale zero hides the postmark through the delay, before it shrinks from 2.2 to 1.
        geted.LocalScale = Vector3.Zero;
        Tween.To(SlamScale, 1, SlamSeconds, scale => geted.LocalScale = new Vector3(scale))
            .Eased(Ease.InQuad)
            .After(delay)
            .On(this)
            .InRealTime().OnComplete(() => Game.Play(StampSound));
    }
}
