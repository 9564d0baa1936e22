/*
 * Checks how ResourceManager downloads, shares, counts and closes packages, with a local
 * FileServer in place of the real one. A test first registers a package with Know, then runs loads
 * to their end with Ask, and looks at IsOpen, the retain count or the server's list of requests.
 * Giving back takes two steps: one lowers the counts, the other closes packages that have reached
 * zero. All registered packages share the same bytes, so they differ by name alone.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Packages stay open as long as somebody needs them.</summary>
public sealed class OpenPackageTests : GameTest
{
    /// <summary>
    /// Loading the ship model "Tern" asks for this very package, so tests use either name for it.
    /// </summary>
    const string Ship = "arcwing/material_fightermodel_tern.bdlx";
    const string Picture = "models/Tern.png";

    readonly byte[] content = PackageFile.Write(new Dictionary<string, byte[]> { [Picture] = PictureFile.Png });
    readonly FileServer server;

    static ResourceManager Resources => ResourceManager.Instance;

    public OpenPackageTests()
    {
        UseOwnDataFolder();
        server = new FileServer(content);
    }

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Two_requests_for_a_missing_package_share_one_download()
    {
        Know(Ship);
        // Both loads start before a frame passes, so the second finds the first one's download
        // still running.
        Ask(Resources.BundleLoadAsync(Ship), Resources.BundleLoadAsync(Ship));
        Assert.Single(server.Starts);
        Assert.Equal(2, Resources.GetAssetBundleRef(Ship)!.m_RetainCnt);
        Assert.Equal(PictureFile.Png, Assets.Read(Picture));
    }

    [Fact]
    public void A_package_that_was_damaged_on_the_disk_is_downloaded_again()
    {
        Know(Ship);
        Ask(Resources.BundleLoadAsync(Ship));
        Resources.RemoveAssetBundle(Ship);
        // Know leaves a file of its own in this folder, but the pattern doesn't match that, so
        // Single finds just the stored download.
        string file = Directory.GetFiles(App.DataFolder, "*.bdlx.*", SearchOption.AllDirectories).Single();
        File.WriteAllBytes(file, [1, 2, 3]);
        // The reset drops what is held in memory, so the package must be registered again and is
        // then met as the damaged file.
        World.Reset();
        Know(Ship);
        Assert.Null(Assets.Read(Picture));
        Ask(Resources.BundleLoadAsync(Ship));
        Assert.Equal(PictureFile.Png, Assets.Read(Picture));
    }

    [Fact]
    public void The_sign_of_waiting_goes_with_the_last_who_waits()
    {
        var sign = new Node("sign").Add<Sign>();
        Know(Ship);
        // Two different callers wait for the same package, and no frame passes, so both are still
        // waiting when the loop begins.
        Routine[] loads =
        [
            Resources.StartRoutine(Resources.BundleLoadAsyncShipModel("Tern")),
            Resources.StartRoutine(ShipsPrefabs.SetShipModel("Tern", 11, _ => { })),
        ];
        foreach (var load in loads)
        {
            // In the second round one caller has already stopped; the sign must still be there for
            // the other.
            Assert.True(sign.IsSeen);
            load.Stop();
        }
        Assert.False(sign.IsSeen);
        // The download goes on without them, for the next one.
        Ask(Resources.BundleLoadAsync(Ship));
        // Still one request in all: the load after the loop has used the download that the stopped
        // ones began.
        Assert.Single(server.Starts);
        Assert.Equal(PictureFile.Png, Assets.Read(Picture));
    }

    [Fact]
    public void The_sign_of_waiting_goes_when_the_celebration_of_a_ship_is_left()
    {
        var sign = new Node("sign").Add<Sign>();
        new Node("data").Add<PLAY_DATA>();
        var stage = new Node("stage", new Node("canvas").Add<Canvas>()).Add<ShipShowcase>();
        stage.view = new Node("view", stage.Node).Add<CameraView>();
        Know(Ship);
        stage.Show(new SHIP_DATA { model = "Tern" }, isOriginal: true, "Get", static () => { });
        Assert.True(sign.IsSeen);
        // The package has not come yet, so leaving the screen is what has to take the sign away.
        stage.SetActive(false);
        Assert.False(sign.IsSeen);
    }

    [Theory]
    [InlineData("Nobody", 0)]
    [InlineData("Tern", 1)]
    public void A_ship_that_cannot_be_had_is_answered_with_null(string ship, int asked)
    {
        // There is no such package, or the server hangs up.
        server.BreakAfter = 100;
        Know(Ship);
        // An empty list differs from one that holds null, so the test can tell a missing answer
        // from the answer null.
        Model?[] told = [];
        Ask(Resources.BundleLoadAsyncShipModel(ship, it => told = [it]));
        Assert.Equal([null], told);
        // An unknown package costs no request. The broken download costs one, so it isn't tried
        // again within the same load.
        Assert.Equal(asked, server.Starts.Count);
    }

    [Fact]
    public void A_missing_picture_is_found_once_its_package_has_come()
    {
        // The first look for the picture reports this error, as its download breaks off after 100
        // bytes. The second look must not be answered from that failure.
        ExpectErrors("There is no Texture \"models/Tern.png\".");
        server.BreakAfter = 100;
        Know(Ship);
        Ask(Resources.BundleLoadAsync(Ship));
        Assert.Null(Assets.LoadNow<Texture>(Picture));
        server.BreakAfter = int.MaxValue;
        Ask(Resources.BundleLoadAsync(Ship));
        Assert.NotNull(Assets.LoadNow<Texture>(Picture));
    }

    [Fact]
    public void Packages_that_are_no_longer_listed_are_forgotten()
    {
        string old = ResourceManager.BundleOf(ResourceManager.PLAYBULLET_BASE_BUNDLE_PATH, "Old");
        Know(old);
        Know(Ship);
        Ask(Resources.BundleLoadAsync(old));
        // The list stands for what is still offered. The old package is dropped although it was
        // loaded, and the ship's stays registered although it was not.
        Resources.ForgetOthers([new BundleData { m_BundleName = Ship }]);
        Assert.Empty(Resources.GetPlayBulletData());
        Assert.NotNull(Resources.GetAssetBundleRef(Ship));
    }

    /// <summary>
    /// Lowers the counts of the ship packages by one and then closes those at zero; this order
    /// matters, as a count that reaches zero now is to be acted on at once.
    /// </summary>
    static void GiveBackOnce()
    {
        Resources.RetainCntDownShipBundle();
        Resources.RetainCntZeroUnloadShipBundle();
    }

    [Fact]
    public void A_package_closes_when_its_last_user_has_given_it_back()
    {
        Know(Ship);
        Ask(Resources.BundleLoadAsyncShip(Ship), Resources.BundleLoadAsyncShip(Ship));
        // The count goes from 2 to 1 and the package stays open, then to 0 and it closes. The
        // third call must leave it at 0 and not below.
        GiveBackOnce();
        Assert.Equal(1, Resources.GetAssetBundleRef(Ship)!.m_RetainCnt);
        Assert.True(IsOpen(Ship));
        GiveBackOnce();
        Assert.False(IsOpen(Ship));
        GiveBackOnce();
        Assert.Equal(0, Resources.GetAssetBundleRef(Ship)!.m_RetainCnt);
    }

    [Fact]
    public void A_package_that_is_closed_while_it_opens_does_not_stay_open()
    {
        AssetBundleRef package = null!;
        // The thread reads the variable only when it runs, and it is started from within Open,
        // when the package has long been assigned.
        var closing = new Thread(() => package.Close());
        package = new AssetBundleRef(
            "",
            new BundleData { m_BundleName = Ship },
            () =>
            {
                // Closing begins in the midst of opening. The wait below lasts until the thread
                // has either finished or is blocked, so both ways of meeting are allowed.
                closing.Start();
                // It has closed the package, or waits until it is open.
                SpinWait.SpinUntil(() =>
                    (closing.ThreadState & (ThreadState.Stopped | ThreadState.WaitSleepJoin)) != 0
                );
                return new FolderStore(App.DataFolder);
            }
        );
        package.Open();
        // Close may get its turn only after Open has returned, so the result counts only once the
        // thread has ended.
        closing.Join();
        Assert.Null(package.assetBundle);
    }

    [Fact]
    public void Asking_for_a_file_opens_its_package_again()
    {
        Know(Ship);
        Ask(Resources.BundleLoadAsyncShip(Ship));
        var shown = Assets.LoadNow<Texture>(Picture);
        GiveBackOnce();
        // A different object shows that the picture was read from the package again and not kept
        // from before it closed.
        Assert.NotSame(shown, Assets.LoadNow<Texture>(Picture));
        Assert.True(IsOpen(Ship));
    }

    [Fact]
    public void Packages_of_listed_ships_the_flagship_and_the_league_stay_open()
    {
        string flagship = PackageOfShip("Skua"),
            ofLeague = PackageOfShip("Petrel"),
            listed = PackageOfShip("Adze");
        string[] all = [Ship, flagship, ofLeague, listed];
        foreach (string it in all)
            Know(it);
        Resources.SetFlagShip("Skua");
        Ask([.. all.Select(it => Resources.BundleLoadAsyncShip(it, isChallenge: it == ofLeague))]);
        // All four counts drop to zero here, so what stays open afterwards does so because of its
        // role and not its count.
        Resources.RetainCntDownShipBundle();
        Resources.RetainCntZeroUnloadShipBundle([listed]);
        // Only Tern's package has no role. The expected names follow the order of the array above.
        Assert.Equal([flagship, ofLeague, listed], all.Where(IsOpen));
        // The player chooses another flagship, and the list is over.
        Resources.SetFlagShip("Tern");
        Resources.UnloadShipBundle();
        // Tern is the flagship now, but its package is closed already, and choosing it opens
        // nothing. Skua and Adze have lost their roles, which leaves the league's ship.
        Assert.Equal([ofLeague], all.Where(IsOpen));
    }

    static string PackageOfShip(string name) =>
        ResourceManager.BundleOf(ResourceManager.SHIPMODEL_BASE_BUNDLE_PATH, name);

    static string PackageOfPlace(string name) =>
        ResourceManager.BundleOf(ResourceManager.LOBBY_LOBBYSPACE_BASE_BUNDLE_PATH, name);

    [Fact]
    public void The_place_behind_a_screen_goes_when_the_next_one_has_come()
    {
        string harbour = PackageOfPlace("Harbour"),
            cinder = PackageOfPlace("Cinder");
        Know(harbour);
        Know(cinder);
        Ask(Resources.BundleLoadAsyncLobbySpace("Harbour"));
        // The old place is counted down before the new one is loaded. The other way round, the
        // call, which names no place, would take the new one's count as well.
        Resources.RetainCntDownLobbySpaceBundle();
        Ask(Resources.BundleLoadAsyncLobbySpace("Cinder"));
        Assert.True(IsOpen(harbour));
        Resources.RetainCntZeroUnloadLobbySpaceBundle();
        Assert.False(IsOpen(harbour));
        Assert.True(IsOpen(cinder));
    }

    [Fact]
    public void A_place_behind_a_screen_is_there_until_the_eye_has_left_it()
    {
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.lobbyShips = new Node("ships").Add<LobbyShips>();
        lobby.lobbyShips.SetActive(false);
        lobby.lobbyShips.cam = new Node("eye").Add<Camera>();
        var space = new Node("space").Add<LobbySpaceControl>();
        string[] names = ["Harbour", "Cinder", "Shelf"];
        foreach (string it in names)
            Know(PackageOfPlace(it));
        foreach (string name in names)
        {
            bool hasCome = false;
            space.ShowSpace(BeforWindow.WindowsName.Lobby_Stage, name, actAniIntro: _ => hasCome = true);
            // ShowSpace returns before the place is there, so a routine has to wait for its
            // callback while frames pass.
            Ask(Until(() => hasCome));
            Assert.Equal([name], names.Where(static it => IsOpen(PackageOfPlace(it))));
        }

        static IEnumerator<Wait> Until(Func<bool> done)
        {
            while (!done())
                yield return Wait.Frame;
        }
    }

    [Fact]
    public void The_first_ship_is_the_first_that_is_still_there()
    {
        Assets.Mount(PopupTest.content);
        Assert.Equal("", Resources.GetShipModelFirst());
        Ask(Resources.BundleLoadAsyncShipModel("Mite"));
        // Asking for Mite a second time must not move it behind Burr.
        Ask(Resources.BundleLoadAsyncShipModel("Burr"), Resources.BundleLoadAsyncShipModel("Mite"));
        // Each round removes the ship it has just found first, so the next one moves up until none
        // is left.
        foreach (string ship in new[] { "Mite", "Burr", "" })
        {
            Assert.Equal(ship, Resources.GetShipModelFirst());
            Assert.Equal(ship.Length > 0, Resources.IsCheckShipModel(ship));
            Resources.RemoveAssetBundle(ResourceManager.BundleOf(ResourceManager.SHIPMODEL_BASE_BUNDLE_PATH, ship));
        }
        Assets.Unmount(PopupTest.content);
    }

    [Fact]
    public void A_scene_on_top_of_another_takes_its_packages_along()
    {
        string vault = "material_scene_datavalut.bdlx";
        Know(vault);
        Know(Ship);
        Ask(Resources.BundleLoadAsyncScene("DataValut"), Resources.BundleLoadAsyncShip(Ship));
        Resources.UnloadScene("DataValut");
        Assert.False(IsOpen(vault));
        Assert.True(IsOpen(Ship));
    }

    [Fact]
    public void A_new_scene_begins_with_the_packages_of_the_whole_game_alone()
    {
        // This package is registered and loaded just like the ship's, so its name alone decides
        // that it outlives the scene.
        string whole = "dontrelease_sound_se_ui.bdlx";
        Know(Ship);
        Know(whole);
        Ask(Resources.BundleLoadAsync(Ship), Resources.BundleLoadAsync(whole));
        Scenes.Source = new OneScene();
        Scenes.Open("05_LOADING");
        Step();
        Assert.False(IsOpen(Ship));
        Assert.True(IsOpen(whole));
        // A package that is made ready while the next scene loads is still open in that scene.
        Ask(Resources.BundleLoadAsync(Ship));
        Scenes.Open("03_PLAY");
        Step();
        Assert.True(IsOpen(Ship));
        Scenes.Open("02_LOBBY");
        Step();
        Assert.False(IsOpen(Ship));
    }

    static bool IsOpen(string name) => Resources.GetAssetBundle(name) is not null;

    /// <summary>
    /// Registers a package without loading it. The bytes are written to a file first because the
    /// version is computed from a file.
    /// </summary>
    void Know(string name)
    {
        string file = Path.Combine(App.DataFolder, "made");
        File.WriteAllBytes(file, content);
        Resources.SetAssetBundleRef(
            server.Address,
            new BundleData
            {
                m_BundleName = name,
                m_Version = PackageFile.VersionOf(file),
                m_FileSize = content.Length,
            }
        );
    }

    static void Ask(params IEnumerator<Wait>[] loads)
    {
        // ToArray starts the loads once and all together; without it, each look at the list would
        // start them anew.
        var all = loads.Select(Resources.StartRoutine).ToArray();
        for (int i = 0; i < 50 && all.Any(it => it.IsRunning); i++)
        {
            // Background work is finished before the next frame, so the result doesn't hang on the
            // speed of the machine. Loads that still run after 50 rounds fail the test.
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
            Step();
        }
        Assert.DoesNotContain(all, it => it.IsRunning);
    }

    /// <summary>
    /// Remembers only whether the sign was last shown or hidden, whatever value ShowNow is given.
    /// </summary>
    sealed class Sign : Component, ILoadingIndicator
    {
        public bool IsSeen { get; private set; }

        public void Show() => IsSeen = true;

        public void ShowNow(float value) => IsSeen = true;

        public void Hide() => IsSeen = false;
    }

    /// <summary>
    /// Serves as source and plan at once, is ready immediately and builds nothing, so a change of
    /// scene needs no real content.
    /// </summary>
    sealed class OneScene : ISceneSource, IScenePlan
    {
        public IScenePlan Read(string name) => this;

        public float Progress => 1;
        public bool IsReady => true;

        public void Build(Scene into) { }
    }
}
