/*
 * Runs the login scene as a player would see it and checks its popups, its terms, its cache button
 * and the film behind it. The constructor opens the scene in the world that the base class has
 * emptied, and xUnit builds a new instance for each test, so no test sees the popups or film of
 * another. Step moves time on by frames of a sixtieth of a second. What is set outside the world,
 * such as the scene source, the data folder and a mounted store, is put back in Dispose.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The scene before the lobby: terms, login and the film behind them.</summary>
public sealed class LoginSceneTests : ContentTestBase
{
    readonly UILoginScene login;
    /// <summary>
    /// Read while the instance is built, before a test can redirect App.DataFolder, so Dispose can
    /// restore it.
    /// </summary>
    readonly string usualDataFolder = App.DataFolder;
    readonly string folder = Directory.CreateTempSubdirectory("login").FullName;
    /// <summary>
    /// Stays null unless a test mounts a store, and Dispose unmounts only what was mounted.
    /// </summary>
    FolderStore? store;

    /// <summary>
    /// The scene source has to be set before the scene is opened. The stored agreement is deleted
    /// first, so that the terms are open again whatever an earlier test has agreed to.
    /// </summary>
    public LoginSceneTests()
    {
        Scenes.Source = new SceneFiles();
        Preferences.Delete(UILoginScene.AgreementKey);
        new Node("Registry").Add<PLAY_DATA>();
        Scenes.Keep(PLAY_DATA.ins.Node);
        Scenes.Open(PLAY_DATA.SCENE_LOGIN);
        Step(1);
        login = Scenes.FindAnywhere<UILoginScene>()!;
    }

    /// <summary>
    /// The world is emptied before the store is unmounted, and the temporary folder is deleted
    /// last, once neither the store nor App.DataFolder refers to it.
    /// </summary>
    public override void Dispose()
    {
        Scenes.Source = null;
        base.Dispose();
        if (store is not null)
            Assets.Unmount(store);
        App.DataFolder = usualDataFolder;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_refused_login_is_told_and_unlocked()
    {
        // The lock is set by hand, in place of a login that is still under way.
        login.objLockPlane.SetActive(true);
        NetworkConnector.ins.NetworkError("SE_Refused", ResponseException.None);
        Assert.True(login.popup.IsOpen);
        Assert.False(login.objLockPlane.IsActive);
        Assert.Equal(0, Log.ErrorCount);
    }

    [Fact]
    public void The_question_about_quitting_leaves_the_login_locked()
    {
        login.objLockPlane.SetActive(true);
        BackKey.Press();
        Assert.True(login.popup.IsOpen);
        Assert.True(login.objLockPlane.IsActive);
        // The second press closes the question. The lock and the loading sign must outlast it,
        // because the login is still running.
        BackKey.Press();
        Assert.False(login.popup.IsOpen);
        Assert.True(login.objLockPlane.IsActive);
        Assert.True(login.loading.IsLoading());
    }

    [Fact]
    public void A_login_that_fails_behind_the_question_about_quitting_is_told_next()
    {
        login.objLockPlane.SetActive(true);
        BackKey.Press();
        NetworkConnector.ins.NetworkError("SE_Refused", ResponseException.None);
        // The refusal arrives while the question is open, so it has to wait: the lock is lifted
        // only when the next press closes the question. The popup is then open again, now with the
        // refusal.
        Assert.True(login.objLockPlane.IsActive);
        BackKey.Press();
        Assert.True(login.popup.IsOpen);
        Assert.False(login.objLockPlane.IsActive);
        Assert.False(login.loading.IsLoading());
    }

    /// <summary>
    /// Either the tick on the messages or the button for all terms is enough for a 1. With neither,
    /// a 0 is stored.
    /// </summary>
    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 1)]
    public void Messages_are_sent_only_to_players_who_have_agreed_to_them(
        bool ticksMessages,
        bool agreesToAll,
        int messages
    )
    {
        var terms = login.m_UIAgreePopup;
        Assert.True(terms.m_Obj.IsActive);
        Assert.False(login.m_AllBtnparent.IsActive);
        terms.m_AgreeChecks[2].IsOn = ticksMessages;
        if (agreesToAll)
            terms.AllAgreeBtnOnClick();
        else
            terms.AgreeBtnOnClick();
        Assert.False(terms.m_Obj.IsActive);
        Assert.True(login.m_AllBtnparent.IsActive);
        // The fallback of -1 is none of the expected values, so a key that was never written fails
        // even where 0 is expected.
        Assert.Equal(messages, Preferences.GetInt(LocalPushManager.PushNightKey, -1));
        Assert.Equal(messages, Preferences.GetInt(LocalPushManager.PushAdKey, -1));
    }

    [Fact]
    public void Clearing_the_cache_leaves_all_else_where_it_is()
    {
        App.DataFolder = folder;
        Directory.CreateDirectory(Path.Combine(folder, "cache", "packages"));
        File.WriteAllText(Path.Combine(folder, "guest.key"), "mine");
        login.ClickClearCache();
        // Only the top level is listed, so the cache folder itself must be gone too, not just its
        // contents.
        Assert.Equal(["guest.key"], Directory.GetFileSystemEntries(folder).Select(Path.GetFileName));
        Assert.True(login.popup.IsOpen);
    }

    /// <summary>Lets the film behind the login play for two seconds, and holds it.</summary>
    static UIVideoBg HoldFilm()
    {
        var film = UIVideoBg.ins;
        Step(120);
        Assert.True(film.isPlay);
        Assert.Equal(0, film.objVideoBlack.Alpha);
        film.PauseVideo();
        return film;
    }

    [Fact]
    public void A_film_that_is_held_and_hidden_goes_on_from_where_it_was()
    {
        var film = HoldFilm();
        long held = film.playFrame;
        // A film that still ran would move on by about 30 pictures in these 60 frames.
        Step(60);
        Assert.Equal(held, film.playFrame);
        film.Hide();
        Step(60);
        film.RePlayVidoe();
        Step(1);
        Assert.True(film.isPlay);
        Assert.InRange(film.playFrame, held, held + 2);
        // The film has 30 pictures a second.
        Step(60);
        // 60 frames are one second, thus 30 pictures after the held one, with two to spare either
        // way. A film held at picture 58 must now be between 86 and 90.
        Assert.InRange(film.playFrame, held + 28, held + 32);
    }

    [Fact]
    public void A_film_that_is_played_anew_begins_behind_a_black_sheet()
    {
        var film = HoldFilm();
        film.PlayVideoIntro(isBg: true);
        Assert.Equal(0, film.playFrame);
        Assert.Equal(1, film.objVideoBlack.Alpha);
    }

    [Fact]
    public void The_film_ends_with_the_login()
    {
        Scenes.Open(PLAY_DATA.SCENE_CHANGE);
        Step(2);
        Assert.Null(UIVideoBg.ins);
    }

    [Fact]
    public void The_picture_that_the_lobby_has_shown_stays_on_the_way_into_a_battle()
    {
        var data = PLAY_DATA.ins;
        // The picture of the first row is replaced by a single pixel under the same file name, so
        // the test needs no real picture.
        data.dataLoading.Init();
        (data.m_LoadingImgIndex, var row) = data.dataLoading.dic.First();
        File.WriteAllBytes(Path.Combine(folder, row.File), pixel);
        store = new(folder);
        Assets.Mount(store);
        ResourceManager.Instance.SetTexture(row.File, Assets.LoadNow<Texture>(row.File)!);
        QLSceneLoadManager.Instance.LoadingScene(PLAY_DATA.SCENES.PLAY);
        Step(1);
        // Only one frame has passed, so a picture that faded in from nothing would not be fully
        // visible yet.
        Assert.Equal(1, Scenes.FindAnywhere<UILoadingScene>()!.group.Alpha);
    }

    // A picture of one pixel.
    static readonly byte[] pixel = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=="
    );

    /// <summary>
    /// Background jobs are waited for before each frame, so that what a frame finds loaded doesn't
    /// depend on the speed of the machine.
    /// </summary>
    static void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            World.Step(1 / 60f);
        }
    }
}
