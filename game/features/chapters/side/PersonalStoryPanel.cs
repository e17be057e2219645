/*
 * Makes a button for each story row once, at creation, and shows the cover and the parts of the
 * chosen pilot's story. The choice is kept in LocalUserStorage.lastPersonalRoleID: SelectRoleStroy
 * writes it, while Music, IntoRoleStroy and ShowParts read it. ShowParts runs with each choice and
 * again at each enabling, since finished stages can bring more pilots and parts into view.
 */
using Tideward.Features.PersonalStory;

namespace Tideward.Features.Chapters;

/// <summary>The pilots who have a story of their own, and the cover of the one that is chosen.</summary>
public sealed class PersonalStoryPanel : Component
{
    private const int UsualMusic = 950010000;

    public Action? choiceChanged;

    [Stored] private Template roleStroyBtn = null!;
    [Part("List/Viewport/Content")] private Node roleStroyBtns = null!;
    [Part] private StoryThumb[] parts = [];
    [Part] private RawImageLoader pilot = null!;
    [Part] private Label typeName = null!, engTitle = null!, title = null!, desc = null!, textTime = null!;

    private readonly Dictionary<int, Button> buttons = [];

    /// <summary>
    /// Falls back to the usual music when the stored ID has no story row.
    /// </summary>
    public int Music => DatasManager.TryGet1<RoleStoryData>(LocalUserStorage.lastPersonalRoleID)?.ChoiceGirlBgm ?? UsualMusic;

    public void IntoRoleStroy()
    {
        new FunnelStep("119_Tutorial_Enter_Character_Story_Rezidiz", Guide: 22, Step: 4).Report();
        OLUIPage.ShowPage<PersonalStoryPage>(LocalUserStorage.lastPersonalRoleID);
    }

    protected override void OnCreate()
    {
        foreach (var story in DatasManager.Gets<RoleStoryData>())
        {
            var button = buttons[story.ID] = roleStroyBtn.Spawn<Button>(roleStroyBtns);
            button.Node.Name = $"Teller{story.ID}";
            button.Node.Require<RawImageLoader>("Icon").AssetName = DataTools.GetGirlSkinDataByGrilId(story.ID)?.HeadIcon;
            button.Node.Require<Label>("Title").Text = DatasManager.Get<GirlData>(story.ID)?.Name ?? "";
            button.Node.Require<Label>("Detail").Text = story.RoleStoryTitle;
            button.OnClick = _ => SelectRoleStroy(story.ID);
        }

        var last = LocalUserStorage.lastPersonalRoleID;
        // A stored pilot without a button gives way to the first one. With no stories the ID is 0,
        // and SelectRoleStroy only logs an error.
        SelectRoleStroy(buttons.ContainsKey(last) ? last : buttons.Keys.FirstOrDefault());
    }

    /// <summary>The pilot may have told more since the panel was last open.</summary>
    protected override void OnEnable() => ShowParts();

    private void ShowParts()
    {
        foreach (var (teller, button) in buttons)
        {
            // The keys are IDs of story rows, so the row exists. A MetAt of 0 sets no condition;
            // otherwise the button waits until that stage is complete.
            var metAt = DatasManager.Get<RoleStoryData>(teller)!.MetAt;
            button.Node.Active = metAt == 0 || DataTools.JudgeStageComplate(metAt);
        }

        var story = StoryParts.Stories(LocalUserStorage.lastPersonalRoleID);
        // The thumbs are a fixed set of slots: with five slots and three parts, places 3 and 4 are
        // hidden. Parts beyond the last slot are not shown.
        foreach (var (place, thumb) in parts.Index())
        {
            thumb.Node.Active = place < story.Count;
            if (thumb.Node.Active)
                thumb.Show(story[place]);
        }
    }

    private void SelectRoleStroy(int girlId)
    {
        // An unknown ID changes neither the stored choice nor the cover, and choiceChanged is not
        // called.
        if (DatasManager.TryGet1<RoleStoryData>(girlId) is not { } story)
        {
            Log.Error("没找到对应的剧情数据");
            return;
        }

        // Must be stored before ShowParts and choiceChanged, because the parts and the music are
        // looked up by this value.
        LocalUserStorage.lastPersonalRoleID = girlId;
        LocalUserStorage.Flush();
        foreach (var (id, button) in buttons)
            button.Selected = id == girlId;
        typeName.Text = story.RoleStageTypeName;
        engTitle.Text = story.RoleStoryEngTitle;
        title.Text = story.RoleStoryTitle;
        // The verbatim string matches a backslash followed by the letter n, as typed in the data;
        // real line breaks stay.
        desc.Text = story.RoleStoryDescripte.Replace(@"\n", "");
        textTime.Text = story.RoleStoryTextTime;
        ShowParts();
        pilot.AssetName = DataTools.GetGirlSkinDataByGrilId(girlId)?.HeadIcon;
        choiceChanged?.Invoke();
    }
}
