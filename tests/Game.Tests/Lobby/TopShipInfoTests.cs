/*
 * Checks the strip that shows a ship with its pilot: names, picture, fade and the button for
 * details. The test class is itself the asset store and offers just two pictures, so it decides
 * which pilots have one. The constructor loads the tables, gives the player four ships, mounts the
 * store and then builds the strip. Pictures load in the background, so the tests show a ship
 * through a helper that waits for the jobs and steps the game.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A ship of the player's at the head of a screen.</summary>
public sealed class TopShipInfoTests : PopupTest, IAssetStore
{
    // The player's ships. The first two have the same pilot, there is no picture of the third one's, and the tables lack the
    // last one.
    const string Tern = "11";
    const string Gannet = "21";
    const string Adze = "51";
    const string UnknownShip = "99";

    readonly UILobbyTopShipInfo strip;
    readonly Details details;

    public TopShipInfoTests()
    {
        // Tern and Gannet share UserIcon 1 and so the same pilot's picture, while Adze has icon 5.
        Tables["ShipData"] = $"""
            id,type_side,Era_Type,Class,UserIcon,StringId,ShipGroupId
            {Tern},1,1,2,1,1,1
            {Gannet},1,1,3,1,2,2
            {Adze},2,1,2,5,5,5
            """;
        Tables["ShipString"] = """
            id,Name_US,PliotName_US
            1,Tern,Ines Calder
            2,Gannet,Ines Calder
            5,Adze,Osric Pell
            """;
        Tables["Res_PilotIcon"] = """
            id,Icon
            1,pilot_ines
            5,pilot_osric
            """;
        Data.LoadTables();
        Data.strShip.Init("US");
        // UnknownShip is owned but has no row in ShipData, so ownership alone isn't enough to show
        // a ship.
        foreach (string id in (string[])[Tern, Gannet, Adze, UnknownShip])
            Hub.userData.ShipList[id] = new P_ShipData { RecordID = id };
        Assets.Mount(this);
        // Nothing hands this component to the strip; it only has to exist in the scene when the
        // button is pressed.
        details = new Node("more").Add<Details>();
        strip = Make<UILobbyTopShipInfo>("ui/lobby/ship-info.xml");
        strip.Init();
    }

    public override void Dispose()
    {
        // The resource manager is shared, so the sprites made from this store's pictures are
        // removed before the store goes.
        ResourceManager.Instance.SpriteAllRemove();
        Assets.Unmount(this);
        base.Dispose();
    }

    /// <summary>
    /// There is no pilot_osric here, which makes the strip fall back to img_ex_pilot for Adze.
    /// </summary>
    public IEnumerable<string> Names => ["pictures/pilot_big/pilot_ines.png", "pictures/pilot_big/img_ex_pilot.png"];

    public bool Has(string path) => Names.Contains(path);

    /// <summary>
    /// The content doesn't matter, as the tests compare pictures by name.
    /// </summary>
    public byte[] Read(string path) => PictureFile.Bitmap(12, 12);

    void Show(string ship)
    {
        strip.SetData(ship);
        // A finished job may need a step to hand over its picture, and that step may begin the
        // next job, so waiting and stepping take turns.
        for (int i = 0; i < 4; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
    }

    void CheckShip(string name, string pilot, string picture)
    {
        Assert.Equal(name, strip.txtShipName.Value);
        Assert.Equal(pilot, strip.txtPilotName.Value);
        Assert.Equal(picture, strip.imgLoaderPilot.GetImgName());
    }

    /// <summary>
    /// Only tells something soon after a ship is shown, as the alpha reaches 1 when the fade is
    /// over.
    /// </summary>
    bool IsPilotFadingIn => strip.imgLoaderPilot.group!.Alpha < 1;

    [Fact]
    public void A_ship_is_shown_with_its_pilot()
    {
        Show(Tern);
        CheckShip("Tern", "Ines Calder", "pilot_ines");
    }

    [Fact]
    public void A_pilot_without_a_picture_has_a_common_one()
    {
        Show(Adze);
        CheckShip("Adze", "Osric Pell", "img_ex_pilot");
    }

    [Fact]
    public void Another_pilot_fades_in_and_the_same_one_stays()
    {
        Show(Tern);
        Assert.True(IsPilotFadingIn);
        // Lets the first fade end. Otherwise the check after Gannet couldn't tell a new fade from
        // the rest of the old one.
        Pass(1);
        Show(Gannet);
        Assert.False(IsPilotFadingIn);
        Show(Adze);
        Assert.True(IsPilotFadingIn);
    }

    [Theory]
    [InlineData("12")] // the player doesn't have it
    [InlineData(UnknownShip)]
    public void A_ship_that_cannot_be_shown_leaves_the_one_before(string ship)
    {
        // Adze differs from the ships asked for next, so anything that they changed would show in
        // the name, the picture or the index.
        Show(Adze);
        Show(ship);
        CheckShip("Adze", "Osric Pell", "img_ex_pilot");
        // The button must agree with what is seen: it opens the details of Adze, not of the ship
        // that was refused.
        strip.btnMore.btn.Click.Emit();
        Assert.Equal(Adze, $"{details.Shown?.id}");
        Assert.Equal(Adze, $"{strip.shipIndex}");
    }

    sealed class Details : Component, IShipDetail
    {
        public SHIP_DATA? Shown { get; private set; }

        public void Show(SHIP_DATA ship, bool isOwned) => Shown = ship;
    }
}
