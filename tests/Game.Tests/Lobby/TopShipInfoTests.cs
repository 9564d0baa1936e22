using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A ship of the player's at the head of a screen.</summary>
public sealed class TopShipInfoTests : PopupTest, IAssetStore
{
    readonly UILobbyTopShipInfo strip;

    public TopShipInfoTests()
    {
        Tables["ShipData"] = """
            id,type_side,Era_Type,Class,UserIcon,StringId,ShipGroupId
            11,1,1,2,1,1,1
            21,1,1,3,1,2,2
            51,2,1,2,5,5,5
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
        foreach (string id in (string[])["11", "21", "51", "99"])
            Hub.userData.ShipList[id] = new P_ShipData { RecordID = id };
        Assets.Mount(this);
        new Node("more").Add<Details>();
        strip = Make<UILobbyTopShipInfo>("ui/lobby/ship-info.xml");
        strip.Init();
    }

    public override void Dispose()
    {
        ResourceManager.Instance.SpriteAllRemove();
        Assets.Unmount(this);
        base.Dispose();
    }

    // There is no picture of the third pilot.
    public IEnumerable<string> Names => ["pictures/pilot_big/pilot_ines.png", "pictures/pilot_big/img_ex_pilot.png"];

    public bool Has(string path) => Names.Contains(path);

    public byte[] Read(string path) => SpriteImageLoaderTests.Picture(12, 12);

    [Fact]
    public void Another_pilot_fades_in_and_the_same_one_stays()
    {
        Assert.Equal(("Tern", "Ines Calder", "pilot_ines", true), Show("11"));
        Pass(1);
        Assert.Equal(("Gannet", "Ines Calder", "pilot_ines", false), Show("21"));
        Assert.Equal(("Adze", "Osric Pell", "img_ex_pilot", true), Show("51"));
        // Neither a ship that nobody has, nor one that the tables don't know.
        Show("12");
        Assert.Equal("Adze", Show("99").Ship);
        strip.btnMore.btn.Click.Emit();
        Assert.Equal(51, Details.Shown);
        Assert.Equal(51, strip.shipIndex);
    }

    (string Ship, string Pilot, string Picture, bool Fades) Show(string key)
    {
        strip.SetData(key);
        for (int i = 0; i < 4; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
        var pilot = strip.imgLoaderPilot;
        return (strip.txtShipName.Value, strip.txtPilotName.Value, pilot.GetImgName(), pilot.group!.Alpha < 1);
    }

    sealed class Details : Component, IShipDetail
    {
        public static int Shown;

        public void Show(SHIP_DATA ship, bool isOwned) => Shown = ship.id;
    }
}
