/*
 * Checks how the registry is replaced and filled, and how services come into being. `NewRegistry`
 * adds a `PLAY_DATA` to a new node, which thereby becomes `PLAY_DATA.ins`. The tables are then
 * read in one of three ways: a few for the first battle, all others later by `LoadCSV`, or the
 * enemies and waves by `GameDataInit`, after which `SetData` chooses a stage. Tables must be set
 * before the call that reads them. The last tests use a small service that counts its own starts.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The registry and the services that live as long as the program.</summary>
public sealed class RegistryTests : GameTest
{
    static PLAY_DATA NewRegistry() => new Node("Registry").Add<PLAY_DATA>();

    [Fact]
    public void A_new_registry_takes_the_place_of_the_old_one()
    {
        var old = NewRegistry();
        old.PLAY_SHIP[0] = 11;
        // This colour is static and would outlive the registry, so the new registry has to set it
        // back.
        Color.AccentNow = Color.Black;
        var data = NewRegistry();
        // The variable still refers to an object; it is the engine's `==` that makes a destroyed
        // one equal to null.
        Assert.True(old == null);
        Assert.NotEqual(Color.Black, Color.AccentNow);
        // Looks again after a step, since the end of the old registry must not take `ins` away
        // from the new one.
        Step();
        Assert.Same(data, PLAY_DATA.ins);
        Assert.Equal(-1, data.PLAY_SHIP[0]);
    }

    /// <summary>Reads the tables that the first battle needs, before the game has any others.</summary>
    PLAY_DATA LoadForFirstBattle()
    {
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,DailyResetTime,4
            2,Shield_DamageUp_Rate,50
            """;
        Tables["UIString"] = "id,Value_US\n1,early";
        var data = NewRegistry();
        // The method reads in steps and does nothing until it is moved on, so the empty loop runs
        // it to its end.
        for (var steps = data.LoadFirstTutorialCSV(); steps.MoveNext(); ) { }
        return data;
    }

    [Fact]
    public void The_first_battle_reads_only_what_it_needs()
    {
        // The table is there, so an empty `dataItem` means that it wasn't read, not that it was
        // missing.
        Tables["ItemData"] = "Id\n5";
        var data = LoadForFirstBattle();
        Assert.Equal("early", data.strUI.dic[1].Value);
        Assert.Equal(0.5f, data.Shield_DamageUp_Rate);
        Assert.Empty(data.dataItem.dic);
    }

    [Fact]
    public void Tables_that_are_missing_in_the_first_battle_are_read_later()
    {
        var data = LoadForFirstBattle();
        // Emptied tables show that `LoadCSV` keeps what was read before: "early" and 4 remain.
        // `ShopString` wasn't there the first time and is read now.
        Tables["SystemValueData"] = Tables["UIString"] = "";
        Tables["ShopString"] = "id,Value_US\n1,late";
        Tables["ItemData"] = "Id\n5";
        data.LoadCSV();
        Assert.Equal("early", data.strUI.dic[1].Value);
        Assert.Equal(4, data.dailyResetTime);
        Assert.Equal("late", data.strShop.dic[1].Value);
        Assert.Single(data.dataItem.dic);
    }

    const int Mite = 7;

    /// <summary>Reads a registry with one stage, in which a single enemy comes.</summary>
    PLAY_DATA LoadOneStage()
    {
        Tables["enemydatalist.json"] = "[\"EnemyData01.csv\"]";
        Tables["EnemyAIData"] = "Id\n1";
        Tables["EnemyData01"] = $"id,AICallTime,view_time\n{Mite},0,0";
        Tables["Wave_1"] = $"""
            id,name,enemy_data,wave_index,Type,enemy_index
            0,Flight,EnemyData01.csv
            1,,,0
            2,,,,EnemyCall,{Mite}
            """;
        // The same wave under another name, so that a test can tell which table was read. No table
        // is given for `aicallwave`, which stays null.
        Tables["VolunteerData"] = Tables["Wave_1"].Replace("Flight", "Friends");
        var data = NewRegistry();
        data.GameDataInit();
        return data;
    }

    [Fact]
    public void Waves_that_stages_call_are_read_if_there_are_any()
    {
        var data = LoadOneStage();
        Assert.Equal("Friends", data.volunteer?.name);
        Assert.Null(data.aicallwave);
    }

    [Fact]
    public void A_stage_brings_its_enemies()
    {
        var data = LoadOneStage();
        Assert.True(data.SetData("Wave_1.csv"));
        Assert.Equal("Flight", data.stage?.name);
        Assert.Equal([Mite], data.groupEnemy.Keys);
    }

    [Fact]
    public void A_missing_stage_leaves_all_as_it_was()
    {
        var data = LoadOneStage();
        data.SetData("Wave_1.csv");
        // Both calls must fail before they change anything, so the stage and its enemies are still
        // those of `Wave_1`.
        Assert.False(data.SetData("Wave_2.csv"));
        Assert.False(data.SetData(0));
        Assert.Equal("Flight", data.stage?.name);
        Assert.Equal([Mite], data.groupEnemy.Keys);
    }

    sealed class Service : SingletonTemplate<Service>
    {
        /// <summary>
        /// Counts for each object, not for the class, so that a second service can be seen to have
        /// had no start.
        /// </summary>
        public int Inits;

        public override void Init() => Inits++;
    }

    [Fact]
    public void A_service_is_made_by_its_first_use()
    {
        // `CheckInstance` only looks, while `Instance` makes the service if there is none, so the
        // order matters here.
        Assert.False(Service.CheckInstance());
        var service = Service.Instance;
        Assert.Equal("Singleton Service", service.Node.Name);
        Assert.Equal(1, service.Inits);
        Assert.Same(service, Service.Instance);
    }

    [Fact]
    public void A_second_service_does_not_take_the_place_of_the_first()
    {
        var service = Service.Instance;
        // Adding a service by hand doesn't run `Init`; that comes with being made by the first
        // use.
        var second = new Node("Second").Add<Service>();
        Assert.Same(service, Service.Instance);
        Assert.Equal(0, second.Inits);
    }

    [Fact]
    public void A_destroyed_service_is_made_anew_by_its_next_use()
    {
        var service = Service.Instance;
        // The old object is still held in `service`, but it no longer counts. The next use makes
        // another one, with one start of its own.
        World.Destroy(service.Node);
        Assert.False(Service.CheckInstance());
        Assert.NotSame(service, Service.Instance);
        Assert.Equal(1, Service.Instance.Inits);
    }
}
