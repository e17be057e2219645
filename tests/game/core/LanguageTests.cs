/*
 * Checks how texts are looked up by id, put on labels, loaded from language data and tied to a
 * chosen language. The tests share the one LanguageDatas instance and the LocalStorage setting
 * with the game, so each sets up the state it needs before it asks.
 */
using static Tideward.Core.LanguageManager;

namespace Tideward.Tests;

public sealed class LanguageTests : GameTest
{
    /// <summary>
    /// An absent id and an id with an empty text give different messages, so that the two can be
    /// told apart on screen. An id that is not a number gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("7", "不存在当前文本id: 7")]
    [InlineData("8", "当前文本<id: 8>未赋值")]
    [InlineData("9", "好")]
    [InlineData("12a", "")]
    public void A_missing_text_shows_its_id(string id, string shown)
    {
        LanguageDatas.instance.datas = new() { [8] = "", [9] = "好" };
        Assert.Equal(shown, LanguageTools.GetTextByID(id));
    }

    [Theory]
    [InlineData("10010047", "確定")]
    [InlineData("word", "word")]
    public void A_label_that_holds_an_id_shows_its_text(string written, string shown)
    {
        var label = new Node("Sign").Add(new Label { Text = written });
        label.Node.Add<LanguageTextTranslation>();

        // The label is translated as frames run, not at the moment the component is added.
        Frames();

        Assert.Equal(shown, label.Text);
    }

    /// <summary>
    /// The folder alone makes a bundle a language bundle. The code before the underscore then picks
    /// the language, and a missing or unfamiliar code gives UNKNOWN.
    /// </summary>
    [Theory]
    [InlineData("language/tc_texts", true, LanguageType.TC)]
    [InlineData("language/xx_texts", true, LanguageType.UNKNOWN)]
    [InlineData("language", true, LanguageType.UNKNOWN)]
    [InlineData("ui/tc_texts", false, LanguageType.UNKNOWN)]
    public void A_bundles_name_tells_its_language(string name, bool isLanguage, LanguageType language) => Assert.Equal(
        (isLanguage, language), (LanguageTools.IsLanguageBundle(name), LanguageTools.GetLanguageTypeByLanguageBundleName(name)));

    [Fact]
    public void An_object_of_the_wrong_kind_does_not_hide_the_texts_behind_it()
    {
        // The string comes first in the file, so the loader has to go on past it to reach the map.
        // It reports the string as one error, which is taken below.
        var bytes = BinaryObjects.ToBytes("no map", new Dictionary<int, string> { [1] = "好" });
        Assets.Add("TC_LanguageData", AssetSource.In("TC_LanguageData.bytes", _ => bytes).Single().Load());

        Game.instance.languageManager.LoadLanguage();

        Assert.Equal(("好", "no story"), (LanguageTools.GetTextByID(1), LanguageTools.GetStroyData("no story")));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Another_language_is_not_offered_and_taking_the_choice_back_restores_the_setting()
    {
        var selector = LocalStorage.langaugeType = (int)LanguageType.ENG;

        // The local selector can change only through this callback. It and the stored setting must
        // agree again at the end.
        Game.instance.languageManager.ChangeLanguage(language => selector = language);
        Assert.Empty(Game.instance.alertQueue);

        Game.instance.languageManager.ReductionLocalStorage();
        Assert.Equal((1, 1), (selector, LocalStorage.langaugeType));
    }
}
