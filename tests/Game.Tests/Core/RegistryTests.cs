using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The registry and the services that live as long as the program.</summary>
public class RegistryTests : GameTest
{
    const string NoEnemies = "id,AICallTime,view_time\n";

    static PLAY_DATA NewRegistry() => new Node("Registry").Add<PLAY_DATA>();

    [Fact]
    public void A_new_registry_takes_the_place_of_the_old_one()
    {
        var old = NewRegistry();
        old.PLAY_SHIP[0] = 11;
        Color.AccentNow = Color.Black;
        var data = NewRegistry();
        Assert.True(old == null);
        Assert.NotEqual(Color.Black, Color.AccentNow);
        Step();
        Assert.Same(data, PLAY_DATA.ins);
        Assert.Equal(-1, data.PLAY_SHIP[0]);
    }

    [Fact]
    public void Tables_that_are_missing_in_the_first_battle_are_read_later()
    {
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,DailyResetTime,4
            2,Shield_DamageUp_Rate,50
            """;
        Tables["UIString"] = "id,Value_US\n1,early";
        var data = NewRegistry();
        var steps = data.LoadFirstTutorialCSV();
        while (steps.MoveNext()) { }
        Assert.Equal("early", data.strUI.dic[1].Value);
        Assert.Equal(0.5f, data.Shield_DamageUp_Rate);

        Tables["SystemValueData"] = Tables["UIString"] = "";
        Tables["ShopString"] = "id,Value_US\n1,late";
        Tables["ItemData"] = "Id\n5";
        data.LoadCSV();
        Assert.Equal("early", data.strUI.dic[1].Value);
        Assert.Equal("late", data.strShop.dic[1].Value);
        Assert.Equal(4, data.dailyResetTime);
        Assert.Single(data.dataItem.dic);
    }

    [Fact]
    public void A_stage_brings_its_enemies_and_a_missing_one_leaves_all_as_it_was()
    {
        Tables["enemydatalist.json"] = "[\"EnemyData01.csv\"]";
        Tables["EnemyAIData"] = "Id\n1";
        Tables["EnemyData01"] = NoEnemies + "7,0,0";
        Tables["Wave_1"] = """
            id,name,enemy_data,wave_index,Type,enemy_index
            0,Flight,EnemyData01.csv
            1,,,0
            2,,,,EnemyCall,7
            """;
        Tables["VolunteerData"] = Tables["Wave_1"].Replace("Flight", "Friends");
        var data = NewRegistry();
        data.GameDataInit();
        Assert.Equal("Friends", data.volunteer?.name);
        Assert.Null(data.aicallwave);

        Assert.True(data.SetData("Wave_1.csv"));
        Assert.False(data.SetData("Wave_2.csv"));
        Assert.False(data.SetData(0));
        Assert.Equal("Flight", data.stage?.name);
        Assert.Equal(7, data.groupEnemy.Keys.Single());
    }

    sealed class Service : SingletonTemplate<Service>
    {
        public int Inits;

        public override void Init() => Inits++;
    }

    [Fact]
    public void A_service_is_made_by_its_first_use_and_is_the_only_one()
    {
        Assert.False(Service.CheckInstance());
        var service = Service.Instance;
        var second = new Node("Second").Add<Service>();
        Assert.Same(service, Service.Instance);
        Assert.Equal("Singleton Service", service.Node.Name);
        Assert.Equal(1, service.Inits);
        Assert.Equal(0, second.Inits);

        World.Destroy(second.Node);
        World.Destroy(service.Node);
        Assert.False(Service.CheckInstance());
        Assert.Equal(1, Service.Instance.Inits);
        Assert.NotSame(service, Service.Instance);
    }
}
