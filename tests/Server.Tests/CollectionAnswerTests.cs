using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Rewards for the missions of the collection.</summary>
public sealed class CollectionAnswerTests : ServerTest
{
    // The mission asks for a card that the player has had at grade 2.
    const int Mission = 31;
    const int WantedGrade = 2;

    /// <summary>Logs in a player who has had the card of the mission at some grade.</summary>
    COL_MISSION_DATA LogInWithCard(int grade)
    {
        var mission = Tables.dataCollectionMission.dic[Mission];
        var card = Tables.dataBoostCard.m_Dic.Values.First(it => it.GroupId == mission.Value[0] && it.Grade == grade);
        Prepare(context =>
        {
            context.Data.Level = mission.AccountLevel;
            context.Data.BoostCardHistory.Add($"{card.Id}");
        });
        LogIn();
        return mission;
    }

    static readonly C2S_CollectionMissionReward collect = new() { RecordIDList = [$"{Mission}"] };

    [Fact]
    public void A_mission_of_the_collection_pays_for_its_card_at_the_wanted_grade()
    {
        var mission = LogInWithCard(WantedGrade);
        Assert.True(Tables.alram.CheckColMission(mission));
        AssertAccepted(collect);
    }

    [Theory]
    [InlineData(WantedGrade - 1)]
    [InlineData(WantedGrade + 1)]
    public void A_mission_of_the_collection_does_not_count_its_card_at_other_grades(int grade)
    {
        var mission = LogInWithCard(grade);
        Assert.False(Tables.alram.CheckColMission(mission));
        AssertRefused(collect, Result.SE_DataMismatchCollection);
    }
}
